namespace Ordovan.GameLogic.Service;

/// <summary>A line of the dialogue, or an option that the player can choose.</summary>
/// <param name="OptionID">The id of the option, or -1 if the other person speaks.</param>
/// <param name="Self">Whether the player speaks.</param>
/// <param name="Name">The player's name, or the text key of the other speaker's name.</param>
/// <param name="Context">The text key of the line.</param>
/// <param name="CanChoose">Whether this is an option that the player can still choose.</param>
/// <param name="BackGround">The background picture, set in the first line only.</param>
public sealed partial record DailyAffairsItemData(
    int OptionID,
    bool Self,
    string Name,
    string Context,
    bool CanChoose = false,
    string BackGround = ""
);

/// <summary>The window in which somebody from the city asks the player for a decision.</summary>
public sealed class DailyTaskPanelService : WindowService<DailyTaskPanel>
{
    /// <param name="Affair">The affair's id.</param>
    /// <param name="Row">The affair's row in the player's table.</param>
    /// <param name="Person">The person who brings the affair.</param>
    public sealed record Arguments(int Affair, int Row, NpcInfo? Person);

    const int NoOption = -1;

    /// <summary>
    /// The ids of the options after the first question, which the server decides. The row of each option lists those
    /// that come next.
    /// </summary>
    List<int> firstOptions = [];

    int DailyAffairID;
    int DailyRow;
    NpcInfo? mNpcInfo;

    static TaskDataService? Tasks => API.DataService.Running<TaskDataService>();

    static AffairsOptionInfo? OptionOf(int id) => Tables.Get<AffairsOptionSerializer>()?.GetAffairsOptionInfo(id);

    /// <summary>
    /// The saved progress of this affair, or null if its row now belongs to another affair, for example on the next
    /// day.
    /// </summary>
    DailyAffairsData? Progress =>
        Tasks?.GetDailyAffairsData(DailyRow) is { } row && row.DailyAffairsID == DailyAffairID ? row : null;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is { } arguments)
            (DailyAffairID, DailyRow, mNpcInfo) = arguments;
        firstOptions = [];
        Receive<AffairOptions>(SC_Affairs_Sub_Msg.SC_AFFAIRS_GET_CHOOSE, OnDailyAffairsMsg);
        // TaskDataService shows the reward.
        Receive(SC_Affairs_Sub_Msg.SC_AFFAIRS_CHOOSE_SUC, FreshPanel);
        Request(QueryOptions);
    }

    protected override void OnPanel(DailyTaskPanel panel)
    {
        panel.On<int>(DailyTaskPanel.OnSelectOption, Select);
        panel.On(DailyTaskPanel.OnNext, FreshPanel);
    }

    void QueryOptions() => Helper.Net.Send(CS_Affairs_Sub_Msg.CS_AFFAIRS_GET_CHOOSE, DailyAffairID);

    /// <summary>Stores the options after the first question of the affair, and updates the dialogue.</summary>
    void OnDailyAffairsMsg(AffairOptions affair)
    {
        if (affair.Affair != DailyAffairID)
            return;
        firstOptions = affair.Options;
        FreshPanel();
    }

    void Select(int option)
    {
        if (Tasks is { } tasks && Shown is { } panel)
            SingleRequest.Send(
                panel.Choices,
                () => Progress?.HistoryDailyAffairs.Count,
                () => tasks.SelectOption(DailyRow, option)
            );
    }

    void FreshPanel()
    {
        if (Progress is null)
            API.UIService.Close(this);
        else if (firstOptions.Count > 0)
            Shown?.FreshPanel(BuildLines(Progress));
    }

    /// <summary>
    /// Returns the lines of the dialogue up to now, even if they haven't been shown yet, followed by the options that
    /// the player can choose.
    /// </summary>
    List<DailyAffairsItemData> BuildLines(DailyAffairsData progress)
    {
        if (mNpcInfo is null || ScenePathingHelper.GetDailyAffairsInfo(DailyAffairID) is not { } affair)
            return [];
        var lines = new List<DailyAffairsItemData> { OtherLine(affair.StartSoliloquy) with { BackGround = affair.BG } };
        AffairsOptionInfo? lastOption = null;
        foreach (var option in progress.HistoryDailyAffairs.Select(OptionOf).OfType<AffairsOptionInfo>())
        {
            if (lastOption is not null)
                lines.Add(OtherLine(lastOption.SatrtSoliloquy));
            lines.Add(PlayerLine(option, canChoose: false));
            lines.Add(OtherLine(option.EndSoliloquy));
            lastOption = option;
        }
        if (progress.CanChoose == AffairsChooseState.AFFAIRS_CANNOT_CHOOSE)
            return lines;
        if (lastOption is not null)
            lines.Add(OtherLine(lastOption.SatrtSoliloquy));
        lines.AddRange(
            (lastOption?.Option ?? firstOptions)
                .Select(OptionOf)
                .OfType<AffairsOptionInfo>()
                .Select(option => PlayerLine(option, canChoose: true))
        );
        return lines;

        DailyAffairsItemData OtherLine(string text) => new(NoOption, Self: false, mNpcInfo.Name, text);
        static DailyAffairsItemData PlayerLine(AffairsOptionInfo option, bool canChoose) =>
            new(option.ID, Self: true, API.Role.Name, option.Context, canChoose);
    }
}
