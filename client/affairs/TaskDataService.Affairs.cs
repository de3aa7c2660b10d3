namespace Ordovan.GameLogic.Service;

// The player's affairs, and their decisions in them. They aren't tasks, which the service keeps as well.
public sealed partial class TaskDataService
{
    readonly DailyAffairsRecord affairs = new();

    void StartAffairs()
    {
        Keep(affairs, (_, _, affair, _) =>
        {
            if (affair is not null)
                API.Event.Send(EventDefine.OnDailyAffairsRecordChange, VarStores.Of(affair));
        });
        Receive<int>(SC_Affairs_Sub_Msg.SC_AFFAIRS_CHOOSE_SUC, OnDailyAffairsMsg);
    }

    /// <summary>The current affairs, including those that the player has already decided.</summary>
    public IReadOnlyList<DailyAffairsData> DailyAffairsList => affairs.Data;

    /// <summary>Returns one of the current affairs by its row in the server's record, or null.</summary>
    public DailyAffairsData? GetDailyAffairsData(int row) => affairs.Data.Find(affair => affair.Row == row);

    /// <summary>Sends the player's decision about an affair.</summary>
    public void SelectOption(int Row, int OptionID) =>
        Helper.Net.Send(CS_Affairs_Sub_Msg.CS_AFFAIRS_CHOOSE, new DecideAffair { Row = Row, Option = OptionID });

    /// <summary>
    /// Shows the reward of an option in an affair. Not every option has one. This isn't done by the dialogue's window,
    /// because that may be closed by now.
    /// </summary>
    static void OnDailyAffairsMsg(int reward)
    {
        if (reward == 0)
            return;
        API.CommonUI.ShowAwardPanel([reward.ToString()]);
        API.Event.Send(EventDefine.OnCommitTaskSuccess);
    }
}
