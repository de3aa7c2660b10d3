namespace Ordovan.Core.Helpers;

/// <summary>
/// Named timers for all code. The names are global, so combine a fixed text with something unique. Timers of one owner
/// should start with the same text, so that <see cref="DestroyTimerPrefix"/> can remove them together.
/// </summary>
public sealed class TimeHelper : BaseHelper, IUpdate
{
    readonly TimerSystem m_Timer = new();

    public TimeHelper()
    {
        Init(m_Timer);
        m_Timer.OnSystemCreate();
    }

    public int Count => m_Timer.Count;

    public void Update() => m_Timer.OnSystemUpdate();

    /// <summary>
    /// Starts a timer that runs once after this many seconds. Returns false if the name is already in use.
    /// </summary>
    public bool CreateNormalTimer(
        string strTimerName,
        float fDuration,
        OnTimerEvent? onEvent,
        VarStore? varStore = null
    ) => m_Timer.CreateLogicTimer(strTimerName, TIMERMODE.TM_Normal, fDuration, onEvent, varStore);

    /// <summary>
    /// Starts a timer that runs several times, always after this many seconds. Returns false if the name is already in
    /// use.
    /// </summary>
    /// <param name="iCount">How many times the timer runs.</param>
    public bool CreateNormalTimer(
        string strTimerName,
        float fDuration,
        int iCount,
        OnTimerEvent? onEvent,
        VarStore? varStore = null
    ) => m_Timer.CreateLogicTimer(strTimerName, TIMERMODE.TM_Normal, fDuration, iCount, onEvent, varStore);

    /// <summary>
    /// Starts a timer that runs at this interval in seconds until it is destroyed. Returns false if the name is already
    /// in use.
    /// </summary>
    public bool CreateRepeatTimer(
        string strTimerName,
        float fDuration,
        OnTimerEvent? onEvent,
        VarStore? varStore = null
    ) => m_Timer.CreateLogicTimer(strTimerName, TIMERMODE.TM_Repeat, fDuration, onEvent, varStore);

    /// <summary>Starts a timer that calls back every second with the remaining whole seconds, down to 0.</summary>
    public bool CreateCountTimer(
        string strTimerName,
        float fDuration,
        OnTimerCountEvent? onEvent,
        VarStore? varStore = null,
        bool runImmediately = false
    ) => m_Timer.CreateLogicTimer(strTimerName, TIMERMODE.TM_Count, fDuration, onEvent, varStore, runImmediately);

    /// <summary>Returns whether a timer with this name is running.</summary>
    public bool IsHaveTimer(string strTimerName) => m_Timer.IsHaveTimer(strTimerName);

    public void DestroyTimer(string strTimerName) => m_Timer.DestroyLogicTimer(strTimerName);

    /// <summary>Destroys all timers whose names start with this text.</summary>
    public void DestroyTimerPrefix(string strTimePrefix) => m_Timer.DestroyLogicTimerByPrefix(strTimePrefix);

    /// <summary>
    /// Restarts the delay of a timer. If this is called repeatedly before the timer has run, it runs only once, this
    /// many seconds after the last call.
    /// </summary>
    public bool ResetDuration(string strName, float fDuration) => m_Timer.ResetDuration(strName, fDuration);

    // ---------- not in use

    public void ClearTimers() => m_Timer.ClearTimers();

    /// <summary>Changes the remaining time of a countdown, or the interval of a repeating timer.</summary>
    public bool UpdateDurationForCount(string strName, float fDuration) =>
        m_Timer.UpdateDurationForCount(strName, fDuration);

    /// <summary>Returns whether a timer is running whose name starts with this text.</summary>
    public bool IsHaveTimerPrefix(string strTimePrefix) => m_Timer.IsHaveTimerPrefix(strTimePrefix);
}
