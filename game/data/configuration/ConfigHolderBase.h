#pragma once

#include "engine/frame/Frame.h"
#include "game/data/storage/LocalDataProvider.h"

namespace ZelkGroup::Configs
{
    struct IBaseConfigObserver
    {
        virtual ~IBaseConfigObserver() = default;
    };
    // Told its records each time values have arrived.
    template <class T1, class T2 = void>
    struct IConfigObserver : virtual IBaseConfigObserver
    {
        virtual void SetConfig1(const T1& config) = 0;
        virtual void SetConfig2(const T2& config) = 0;
    };
    template <class T1>
    struct IConfigObserver<T1, void> : virtual IBaseConfigObserver
    {
        virtual void SetConfig1(const T1& config) = 0;
    };

    // Remote configuration by key: the remote text or the local default, as records.
    struct IConfigHolder
    {
        virtual ~IConfigHolder() = default;
        virtual bool IsInit() const = 0;
        // The key defaults to the record's type name.
        virtual std::string GetJsonText(const std::string& key) = 0;
        virtual std::string GetLocalText(const std::string& key) = 0;

        template <class T>
        std::string GetJson(const std::string& configName = {})
        {
            return GetJsonText(configName.empty() ? FormattedName<T>() : configName);
        }
        // A remote text that is malformed or lacks the marker of configuration texts gives way to the local one. False,
        // and the zero record, when that doesn't do either.
        template <class T>
        bool Get(T& config, const std::string& name = {})
        {
            const std::string key = name.empty() ? FormattedName<T>() : name;
            if (const std::shared_ptr<void> cached = FindCached(key, typeId<T>))
                return config = *std::static_pointer_cast<T>(cached), true;
            config = {};
            for (const std::string& text : {GetJsonText(key), GetLocalText(key)})
            {
                if (text.find("correctParseMarker") == text.npos)
                    continue;
                T read{};
                if (const auto problems = Records::FromText(text, read); !problems.empty())
                {
                    Log::Warning("configuration " + key + ": " + problems.front());
                    continue;
                }
                config = read;
                Cache(key, typeId<T>, std::make_shared<T>(std::move(read)));
                return true;
            }
            return false;
        }

        template <class T>
        void Attach(IConfigObserver<T>& observer)
        {
            AttachTo<T>(observer, [&observer](const T& config) { observer.SetConfig1(config); });
        }
        template <class T1, class T2>
        void Attach(IConfigObserver<T1, T2>& observer)
        {
            AttachTo<T1>(observer, [&observer](const T1& config) { observer.SetConfig1(config); });
            AttachTo<T2>(observer, [&observer](const T2& config) { observer.SetConfig2(config); });
        }
        template <class T1, class T2>
        void Detach(IConfigObserver<T1, T2>& observer)
        {
            RemoveObserver(observer, typeId<T1>);
            if constexpr (!std::is_void_v<T2>)
                RemoveObserver(observer, typeId<T2>);
        }

    protected:
        virtual std::shared_ptr<void> FindCached(const std::string& key, const TypeId& type) = 0;
        virtual void Cache(const std::string& key, const TypeId& type, std::shared_ptr<void> record) = 0;
        virtual void AddObserver(IBaseConfigObserver& observer, const TypeId& type, std::function<void()> update) = 0;
        virtual void RemoveObserver(IBaseConfigObserver& observer, const TypeId& type) = 0;

    private:
        template <class T>
        void AttachTo(IBaseConfigObserver& observer, std::function<void(const T&)> set)
        {
            AddObserver(observer, typeId<T>,
                [this, set = std::move(set)]
                {
                    if (T config{}; Get(config))
                        set(config);
                });
        }
    };

    // Everything but the source of remote values, which a subclass supplies.
    class ConfigHolderBase : public Implements<IConfigHolder>
    {
    public:
        bool IsInit() const override { return _isInit; }
        std::string GetJsonText(const std::string& key) override;
        std::string GetLocalText(const std::string& key) override;

    protected:
        ConfigHolderBase();
        virtual std::string GetJsonInternal(const std::string& key) = 0; // empty: no remote value
        Task<> InitializeServices(); // the services' core and an anonymous sign-in, when online
        // Values have an outcome: every observer gets fresh records, and the holder counts as initialised.
        void Clear();

        std::string UserId;

    private:
        struct Observer
        {
            Ref<IBaseConfigObserver> ConfigObserver;
            const TypeId* type;
            std::function<void()> Update;
        };
        std::shared_ptr<void> FindCached(const std::string& key, const TypeId& type) override;
        void Cache(const std::string& key, const TypeId& type, std::shared_ptr<void> record) override;
        void AddObserver(IBaseConfigObserver& observer, const TypeId& type, std::function<void()> update) override;
        void RemoveObserver(IBaseConfigObserver& observer, const TypeId& type) override;

        bool _isInit = false;
        std::vector<Observer> _observers;
        std::map<std::pair<std::string, const TypeId*>, std::shared_ptr<void>> _records;
    };
}
