/*
 * Joins the digits of a lock's code into text, so 0, 4, 2 gives "042" with its leading zero;
 * without a lock the text is empty.
 */
#include "engine/graph/CallableNodes.h"
#include "game/level/locks/LockCode.h"

namespace
{
    struct GetLockCodeNode : PureFunctionNode<std::string, Ref<LockCode>>
    {
        GetLockCodeNode()
            : PureFunctionNode("codeLock")
        {
        }
        std::string Invoke(Ref<LockCode> codeLock) override
        {
            std::string code;
            if (Need(codeLock) != nullptr)
                for (const int digit : codeLock->Code())
                    code += std::to_string(digit);
            return code;
        }
    };
    REGISTER_NODE(GetLockCodeNode)
}
