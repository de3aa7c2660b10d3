using Ordovan.Core.Timer;

namespace Ordovan.Core.Helpers;

/// <summary>
/// Named timers for everyone. Names are global: build them from a fixed text and what makes them unique, and give the
/// timers of one owner the same beginning, so that <see cref="DestroyTimerPrefix"/> removes them together.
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

    /// <summary>Runs once after so many seconds. False when the name is taken.</summary>
    public bool CreateNormalTimer(string strTimerName, float fDuration, OnTimerEvent? onEvent, VarStore? varStore = null) =>
        m_Timer.CreateLogicTimer(strTimerName, TIMERMODE.TM_Normal, fDuration, onEvent, varStore);

    public bool CreateNormalTimer(string strTimerName, float fDuration, int iCount, OnTimerEvent? onEvent, VarStore? varStore = null) =>
        m_Timer.CreateLogicTimer(strTimerName, TIMERMODE.TM_Normal, fDuration, iCount, onEvent, varStore);

    public bool CreateRepeatTimer(string strTimerName, float fDuration, OnTimerEvent? onEvent, VarStore? varStore = null) =>
        m_Timer.CreateLogicTimer(strTimerName, TIMERMODE.TM_Repeat, fDuration, onEvent, varStore);

    /// <summary>Calls every second with the whole seconds that are left, down to 0.</summary>
    public bool CreateCountTimer(string strTimerName, float fDuration, OnTimerCountEvent? onEvent, VarStore? varStore = null, bool runImmediately = false) =>
        m_Timer.CreateLogicTimer(strTimerName, TIMERMODE.TM_Count, fDuration, onEvent, varStore, runImmediately);

    public bool IsHaveTimer(string strTimerName) => m_Timer.IsHaveTimer(strTimerName);
    public bool IsHaveTimerPrefix(string strTimePrefix) => m_Timer.IsHaveTimerPrefix(strTimePrefix);
    public void DestroyTimer(string strTimerName) => m_Timer.DestroyLogicTimer(strTimerName);
    public void DestroyTimerPrefix(string strTimePrefix) => m_Timer.DestroyLogicTimerByPrefix(strTimePrefix);
    public void ClearTimers() => m_Timer.ClearTimers();

    /// <summary>Moves a running countdown, or changes the pace of a repeating timer.</summary>
    public bool UpdateDurationForCount(string strName, float fDuration) => m_Timer.UpdateDurationForCount(strName, fDuration);

    /// <summary>Pushes a pending timer back: called again and again, it runs once, so many seconds after the last call.</summary>
    public bool ResetDuration(string strName, float fDuration) => m_Timer.ResetDuration(strName, fDuration);
}
