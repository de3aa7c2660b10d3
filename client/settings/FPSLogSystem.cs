namespace Ordovan.GameLogic.Manager;

/// <summary>A shell: answers empty until frame rates are written to a file.</summary>
public sealed class FPSLogSystem : Singleton<FPSLogSystem>
{
    public bool Init(bool bFileLog, bool bDebugLog)
    {
        Shell.Note("The frame-rate log");
        return false;
    }

    public void LogFPS(int fps) { }
}
