namespace Ordovan.GameLogic.Tools;

// The measurement of the frame rate.
partial class GameTime
{
    const string fpsLogStrName = "fpsLogName";
    const int AssumedFrameRate = 30;
    const float MinFrameSeconds = 0.01f;

    int iSecondFrameFps;
    int iAverageFPS;
    int iTotalRunFrame;
    int iSecondRunFrame;
    float fTotalRunTime;
    float fSecondRunTime;

    public int GameFPS => iSecondFrameFps;
    public int AverageGameFps => iAverageFPS;

    /// <summary>Counts a frame to measure the frame rate. Called once per frame.</summary>
    public void Update()
    {
        var frame = Engine.Time.RealDelta;
        if (frame == 0)
            frame = MinFrameSeconds;
        iTotalRunFrame++;
        iSecondRunFrame++;
        fTotalRunTime += frame;
        fSecondRunTime += frame;
        iAverageFPS = (int)(iTotalRunFrame / fTotalRunTime);
        if (fSecondRunTime <= 1)
            return;
        iSecondFrameFps = (int)(iSecondRunFrame / fSecondRunTime);
        iSecondRunFrame = 0;
        fSecondRunTime = 0;
    }

    /// <summary>Restarts the measurement of the frame rate. The server time doesn't change.</summary>
    public void Reset()
    {
        iSecondFrameFps = iAverageFPS = AssumedFrameRate;
        iTotalRunFrame = iSecondRunFrame = 0;
        fTotalRunTime = fSecondRunTime = 0;
    }

    /// <summary>Shows the frame rate and writes it to a log, depending on the remote configuration.</summary>
    public void InitFpsInfo()
    {
        ShowFps.Open();
        if (!Config.bWriteFps)
            return;
        FPSLogSystem.Instance.Init();
        Helper.Timer.DestroyTimer(fpsLogStrName);
        Helper.Timer.CreateRepeatTimer(fpsLogStrName, 1, CountFpsLog);
    }

    void CountFpsLog(VarStore? varStore) => FPSLogSystem.Instance.LogFPS(iSecondFrameFps);
}
