/*
 * Casts the type to ActivityKind and forwards the call.
 */
namespace Ordovan.GameLogic.Service;

// Older names.
public sealed partial class OperationActivityService
{
    public static bool OpenDynamicFun(ACT_DYNAMIC_TYPE type) => IsAvailable((ActivityKind)type);

    /// <summary>
    /// Does nothing without a matching menu entry.
    /// </summary>
    public void SelectIndex(ACT_DYNAMIC_TYPE type) => Select((ActivityKind)type);
}
