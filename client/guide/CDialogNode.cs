namespace Ordovan.GameLogic.Guide;

/// <summary>A step of a dialogue. So far only what its answers have to know.</summary>
public static class CDialogNode
{
    public enum CDialogNodeState { None, Running, Stop, Wait, Failure, Success, Destroy }
}
