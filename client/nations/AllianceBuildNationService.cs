namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which leaders turn their alliance into a nation with its own colour, and promote it later.
/// </summary>
public sealed partial class AllianceBuildNationService : AllianceWindowService<AllianceBuildNation>
{
    /// <summary>A colour that a nation can have.</summary>
    public sealed class NationColorData : IRowAbout
    {
        public Color clr = Colors.White;
        public int id;

        /// <summary>
        /// Whether the colour can't be chosen, because another nation has it. Nothing sets this, because the list leaves
        /// such colours out.
        /// </summary>
        public bool used;

        object IRowAbout.About => id;
    }

    /// <summary>A condition for the alliance's next rank, and whether it is met.</summary>
    public sealed record AlliaNationCondition(string condition, bool achived);

    /// <summary>
    /// A reward of a rank. <c>c1</c> is its name, <c>c2</c> its value at the rank below, and <c>c3</c> its value at
    /// this rank.
    /// </summary>
    public sealed record RewardsData(string c1, string c2, string c3);

    /// <summary>The progress towards the next rank, or null before the server has sent it.</summary>
    NationProgress? nationProgress;
    NationColorData? mClrData;

    /// <summary>Whether the nation will be founded as soon as the server accepts its colour.</summary>
    bool isFounding;

    static int GuildRank => API.Role.GuildState;
    static AllianceService? Alliance => API.DataService.Running<AllianceService>();
    static WorldTrendDataService? Eras => API.DataService.Running<WorldTrendDataService>();

    /// <summary>
    /// Returns the conditions and advantages of a rank. The table has one more row after the highest rank.
    /// </summary>
    static GuildStateConfInfo? GetRankRow(int rank) =>
        Tables.Get<GuildStateConfSerializer>()?.GetGuildStateConfInfoByState(rank);

    protected override void OnStart(VarStore? varStore)
    {
        mClrData = null;
        isFounding = false;
        Receive<NationConditionList>(AllianceAnswers.SC_GUILD_ESTABLISH_CONDITION, OnEstablishConditionRlt);
        Receive<NationProgress>(AllianceAnswers.SC_GUILD_STATE_UPGRADE_CONDITION, progress =>
        {
            nationProgress = progress;
            UpdatePromoNationUI(GuildRank);
        });
        Receive<bool>(AllianceAnswers.SC_GUILD_ESTABLISH_STATE_UPGRADE, static isPromoted =>
        {
            API.CommonUI.ShowMsgBox(
                // "Your alliance has risen!"
                API.Text.GetUIString(isPromoted ? "AllianceNation250" : NationRise.NotYet),
                MessageBoxType.OK
            );
        });
        Receive<NationColourChosen>(AllianceAnswers.SC_GUILD_STATE_COLOUR, OnChoseClrRlt);
        Follow(RolePropertyManager.GUILDSTATE, OnGuildPropertyChange);
        FollowAlliance(RequestConditions);
        // Ask for the conditions again in a new era, because one of them is about the era.
        Listen(EventDefine.OnWorldTrendChange, _ => RequestConditions());
        // Only the leader can promote the alliance, so close the window after a change of leadership.
        Follow(RolePropertyManager.GUILDPOSTITON, () =>
        {
            if (API.Role.GuildPosition != AllianceOffices.Leader)
                API.UIService.Close(this);
        });
        Request(RequestConditions);
    }

    protected override void OnPanel(AllianceBuildNation panel)
    {
        panel.On(AllianceBuildNation.ON_CLICK_BUILD, () =>
        {
            if (GuildRank < NationRanks.Duchy)
            {
                mClrData = null;
                panel.OnShowPalette(GetFreeColours());
            }
            else
                SingleRequest.Send(panel.BuildButton, static () => GuildRank, SendPromote);
        });
        panel.On<NationColorData>(AllianceBuildNation.ON_CHOOSE_CLR, ChoseNationClr);
        panel.On(AllianceBuildNation.ON_CHOOSE_CONFIRM_CLR, () => OnConfirmClr(panel));
    }

    static void RequestConditions() =>
        Helper.Net.Send(
            GuildRank < NationRanks.Duchy
                ? AllianceOrders.CS_GUILD_ESTABLISH_STATE_COND
                : AllianceOrders.CS_GUILD_ESTABLISH_STATE_UPGRADE_COND
        );

    static void SendPromote()
    {
        if (GuildRank < NationRanks.Duchy)
            Helper.Net.Send(AllianceOrders.CS_GUILD_ESTABLISH_STATE);
        else if (GuildRank < NationRanks.Overlord)
            Helper.Net.Send(AllianceOrders.CS_GUILD_ESTABLISH_STATE_UPGRADE, GuildRank + 1);
    }

    void OnGuildPropertyChange()
    {
        Shown?.UpdateUI();
        RequestConditions();
    }

    /// <summary>Returns the icon of an alliance's rank, or an empty text above the highest rank.</summary>
    public static string GetBuildNationIcon(int level) =>
        level <= NationRanks.Overlord ? GetRankRow(Math.Max((int)GuildLevel.Alliance, level))?.Icon ?? "" : "";

    // ---------- colours

    static List<NationColorData> GetFreeColours()
    {
        if (Alliance is not { } alliance)
            return [];
        var count = Tables.Get<NationColorSerializer>()?.Count ?? 0;
        return
        [
            .. Enumerable
                .Range(0, count)
                .Where(id => !alliance.NationUsedClr.ContainsValue(id))
                .Select(id => new NationColorData { id = id, clr = alliance.GetAllianceClrByID(id) }),
        ];
    }

    /// <summary>Selects a colour for the nation. The player still has to confirm it.</summary>
    public void ChoseNationClr(NationColorData data)
    {
        mClrData = data;
        Shown?.OnChoseClr(data);
    }

    void OnConfirmClr(AllianceBuildNation panel)
    {
        if (mClrData is not { } chosen)
            return;
        isFounding = true;
        SingleRequest.Send(
            panel.ConfirmButton,
            static () => GuildRank,
            () => Helper.Net.Send(AllianceOrders.CS_GUILD_STATE_COLOUR, chosen.id)
        );
    }

    void OnChoseClrRlt(NationColourChosen choice)
    {
        var isOwnChoice = isFounding && choice.Colour.Nation == API.Role.GuildName;
        if (isOwnChoice)
            isFounding = false;
        if (isOwnChoice && choice.IsAccepted)
        {
            Shown?.HidePalette();
            SendPromote();
            AllianceService.AskForOverview();
            return;
        }
        // Another nation may have taken the chosen colour.
        if (mClrData is { } chosen && Alliance?.NationUsedClr.ContainsValue(chosen.id) == true)
            mClrData = null;
        Shown?.FreshPalette(GetFreeColours(), mClrData);
    }
}
