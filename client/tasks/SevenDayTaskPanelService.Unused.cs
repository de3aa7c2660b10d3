/*
 * Forwards each call to the member that does the work, and keeps no state of its own.
 */
namespace Ordovan.GameLogic.Service;

// Older names.
public sealed partial class SevenDayTaskPanelService
{
    Dictionary<int, List<SenvenDayInfo>> SevenLoginDataDic => rowsByDay;

    public static void QuerySevenActive() => RequestWelcomeGifts();

    public static void GetReWard(int day) => CollectWelcomeGift(day);

    void OnServerCustomLoginReward(WelcomeGifts list) => OnWelcomeGifts(list);

    /// <summary>
    /// Rebuilds only the task rows: welcome gifts stay in rowsByDay, and the panel isn't redrawn.
    /// </summary>
    void Init() => ListTasks();
}
