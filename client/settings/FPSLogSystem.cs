namespace Ordovan.GameLogic.Manager;

public sealed class FPSLogSystem : Singleton<FPSLogSystem>
{
    public bool Init(bool bFileLog, bool bDebugLog)
    {
        Shell.Note("The frame-rate log");
        return false;
    }

    public void LogFPS(int fps) { }
}
