#include "engine/frame/Frame.h"
#include "tests/Story.h"

using namespace std::string_literals;

namespace
{
    struct Guard // a local whose destructor uses the owner
    {
        std::string& text;
        ~Guard() { Tell("guard:" + text); }
    };
    struct Worker : Object
    {
        std::string text = "worker text that lives on the heap";
        TaskSource<int> answer;

        Task<> WaitLong()
        {
            Guard guard{text};
            co_await Seconds(10);
            Tell("never");
        }
        Task<int> Count(std::string what)
        {
            co_await NextFrame();
            co_return int(what.size());
        }
        Task<> Ask()
        {
            Guard guard{text};
            Tell("ask");
            Tell(std::to_string(co_await answer.GetTask()));
        }
        Task<> Fail()
        {
            co_await NextFrame();
            throw std::runtime_error("broke");
        }
        Task<> Catch()
        {
            try
            {
                co_await Fail();
            }
            catch (const std::exception& error)
            {
                Tell("caught:"s + error.what());
            }
        }
        Task<> AwaitOther(Ref<Worker> other)
        {
            Guard guard{text};
            co_await other->WaitLong();
            Tell("never");
        }
        Task<int> KillAndReturn(std::unique_ptr<Worker>& victim);
        Task<> DieInAwaitedCall(std::function<Task<int>()> call)
        {
            Guard guard{text};
            Tell(std::to_string(co_await call())); // already finished, but `this` is gone
            Tell("never:" + text);
        }
    };

    TEST(Frames, Tasks)
    {
        FrameLoop loop;
        auto worker = std::make_unique<Worker>();
        Worker other;

        worker->WaitLong();
        worker.reset();
        Check("owner dies while its task waits: locals end while it is whole", Story(),
            "guard:worker text that lives on the heap");

        worker = std::make_unique<Worker>();
        worker->Ask();
        worker->answer.Set(4);
        Check("an answer is heard in the frame, not in the call", Story(), "ask");
        loop.Step(0.02);
        Check("... in the next step 4", Story(), "4 guard:worker text that lives on the heap");

        const auto kill = [](Worker& self, std::unique_ptr<Worker>* victim) -> Task<int>
        {
            FrameLoop::Current().Retire(std::move(*victim));
            Tell("killed");
            co_return int(self.text.size());
        };
        worker->DieInAwaitedCall([&] { return kill(other, &worker); });
        Check("owner dies inside the call it awaits", Story(), "killed guard:worker text that lives on the heap");
        loop.Step(0.02);

        worker = std::make_unique<Worker>();
        const Task<> outer = other.AwaitOther(*worker);
        worker.reset();
        Check("dropped work ends at once", Story(), "guard:worker text that lives on the heap");
        loop.Step(0.02);
        Check("... and who awaits it in the next step", Story(), "guard:worker text that lives on the heap");
        Check("... with nothing logged", outer.IsDone() && Log::TakeProblems().empty(), true);

        other.Catch();
        other.Fail();
        loop.Step(0.02);
        loop.Step(0.02);
        Check("awaited failure is caught", Story(), "caught:broke");
        Check("forgotten failure is logged once", Log::TakeProblems().size(), 1);

        const auto count = other.Count("temporary text, long enough for the heap"s + other.text);
        loop.Step(0.02);
        Check("value", count.GetOutcome()->Take(), 74);
        const auto dropped = other.WaitLong();
        dropped.Drop();
        Check("drop", Story(), "guard:worker text that lives on the heap");
        Check("... and the task says so", dropped.IsDropped(), true);

        [](Worker& self) -> Task<>
        {
            for (int i = 0; i < 100000; ++i)
                co_await [](Worker& me) -> Task<int> { co_return int(me.text.size()); }(self);
            Tell("deep");
        }(other);
        Check("100,000 finished waits in one call", Story(), "deep");
    }

    struct Queue : Object // lives for the whole run, works for scenes
    {
        Task<> Run(Ref<Worker> first, Ref<Worker> second)
        {
            for (const Ref<Worker>& worker : {first, second})
                try
                {
                    Tell(std::to_string(co_await worker->Count("job")));
                }
                catch (const std::exception&)
                {
                    Tell("never");
                }
                catch (const Dropped&)
                {
                    Tell("dropped");
                }
        }
    };
    TEST(Frames, DroppedWork)
    {
        FrameLoop loop;
        Worker second;
        auto first = std::make_unique<Worker>();
        auto queue = std::make_unique<Queue>();
        queue->Run(*first, second);
        first.reset();
        Check("a dropped job wakes the queue in the frame, not in the call", Story(), "");
        loop.Step(0.02);
        loop.Step(0.02);
        Check("... which goes on with the next one", Story(), "dropped 3");

        first = std::make_unique<Worker>();
        queue->Run(*first, second);
        first.reset();
        queue.reset();
        loop.Step(0.02);
        Check("a waiter whose own owner is gone is simply dropped", Story(), "");
    }

    struct Patient : Object
    {
        Task<> Rest(Worker& other, Cancellation cancellation)
        {
            co_await other.WaitLong().Unless(cancellation);
            Tell("rested");
        }
        Task<> Wait(::Wait wait, Cancellation cancellation)
        {
            co_await wait.Unless(cancellation);
            Tell(cancellation.IsCancelled() ? "cancelled" : "over");
        }
        Task<> Await(Task<int> task, Cancellation cancellation)
        {
            const int value = co_await task.Unless(cancellation);
            Tell((cancellation.IsCancelled() ? "cancelled" : "over") + std::to_string(value));
        }
    };
    TEST(Frames, Cancellations)
    {
        FrameLoop loop;
        Patient patient;
        Worker worker;
        const Cancellation cancellation;
        patient.Wait(Seconds(10), cancellation);
        patient.Wait(Until([] { return false; }), cancellation);
        patient.Await(worker.answer.GetTask(), cancellation);
        patient.Rest(worker, cancellation);
        loop.Step(0.02);
        cancellation.Cancel();
        Check("cancelling ends no wait inside the call", Story(), "");
        loop.Step(0.02);
        Check("... but all of them in the next step", Story(), "cancelled cancelled cancelled0 rested");
        worker.answer.Set(4);
        loop.Step(0.02);
        Check("what was awaited goes on alone", worker.answer.GetTask().GetOutcome()->Take(), 4);
        patient.Wait(Seconds(10), cancellation);
        Check("an already cancelled wait still gives up the call", Story(), "");
        loop.Step(0.02);
        Check("... and ends in the next step", Story(), "cancelled");

        const Cancellation unused;
        patient.Wait(NextFrame(), unused);
        patient.Await(worker.answer.GetTask(), unused);
        loop.Step(0.02);
        Check("not cancelled: the wait as it is", Story(), "over4 over");
        worker.Vanish();
        Story();

        loop.At(Phase::Input).Add(&patient, [&] { patient.Wait(Seconds(0), unused); });
        loop.Step(0.02);
        Check("zero seconds still give up the frame", Story(), "");
        patient.Vanish();
    }

    TEST(Frames, AFailingPhaseLeavesTheOthers)
    {
        FrameLoop loop;
        Worker worker;
        loop.At(Phase::Frame).Add(&worker, [] { throw std::runtime_error("broke"); });
        loop.At(Phase::Frame).Add(&worker, [] { Tell("next"); });
        loop.Step(0.02);
        Check("the next one runs", Story(), "next");
        Check("... and the failure is told", Log::TakeProblems().size(), 1);
    }
}
