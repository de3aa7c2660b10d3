namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which leaders turn their alliance into a nation with its own colour, and promote it later.
/// </summary>
public sealed class AllianceBuildNationService : AllianceWindowService<AllianceBuildNation>
{
    /// <summary>A colour that a nation can have.</summary>
    public sealed class NationColorData : IRowAbout
    {
        public Color clr = new Color(1, 1, 1);
        public int id;

        /// <summary>Not in use: whether the colour can't be chosen, because another nation has it.</summary>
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

    // The text AllianceNation205 is for beaten alliances, 206 for duchies, and so on.
    const int BeatenTextOffset = 204;

    NationPromInfo mnationPromInfo = new();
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
            mnationPromInfo = NationPromInfo.From(progress);
            UpdatePromoNationUI(GuildRank);
        });
        Receive<bool>(AllianceAnswers.SC_GUILD_ESTABLISH_STATE_UPGRADE, static isPromoted =>
        {
            API.CommonUI.ShowMsgBox(
                // "Your alliance has risen!" / "Your alliance cannot rise yet."
                API.Text.GetUIString(isPromoted ? "AllianceNation250" : "AllianceNation251"),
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
        level <= NationRanks.Overlord ? GetRankRow(Math.Max(1, level))?.Icon ?? "" : "";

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

    // ---------- conditions

    /// <summary>Shows the conditions for founding a nation. Those without a text are left out.</summary>
    void OnEstablishConditionRlt(NationConditionList list)
    {
        if (Shown is not { } panel || GetRankRow(NationRanks.Duchy) is not { } duchy)
            return;
        var conditions = new List<AlliaNationCondition>();
        foreach (var condition in list.Conditions)
            if (GetFoundingText(condition.Need, duchy) is { Length: > 0 } text)
                conditions.Add(new(text, condition.IsMet));
        panel.DisplayCondtions(conditions);
        panel.DisplayRewards(GetRewards(duchy));
        panel.EnableBuildBtn(conditions.TrueForAll(static condition => condition.achived));
    }

    static string GetFoundingText(NationNeed need, GuildStateConfInfo duchy) =>
        need switch
        {
            NationNeed.FamousCities => API.Text.GetUIString(
                "AllianceNation301", // "Famous cities: {1}"
                AllianceTexts.OwnTitle,
                duchy.UpgradeFamousCityCount
            ),
            // "Alliance level: {1}"
            NationNeed.Level => API.Text.GetUIString("AllianceNation304", AllianceTexts.OwnTitle, duchy.GuildLevel),
            // "Era: {0}"
            NationNeed.Era => API.Text.GetUIString("AllianceNation300", Eras?.GetTrendName(duchy.OpenEra)),
            NationNeed.GreatCities when duchy.FamousLevelLimit is { ItemName: > 0, ItemVaule: > 0 } limit =>
                API.Text.GetUIString("AllianceNation305", limit.ItemName, limit.ItemVaule), // "Level {1} famous…"
            _ => "",
        };

    /// <summary>Returns the conditions for a nation's next rank, by the same rules as on the server.</summary>
    static IEnumerable<NationRise.Condition> GetConditions(GuildStateConfInfo next, NationPromInfo progress)
    {
        var requiredGreatCities = 0;
        var requiredCityLevel = 0;
        if (next.FamousLevelLimit is { ItemName: > 0 } limit)
        {
            requiredGreatCities = limit.ItemName;
            requiredCityLevel = limit.ItemVaule;
        }
        var beatenAlliances = next.UpgradeAttckGuild?.List.Select(static enemy => (enemy.GuildLevel, enemy.EliCount))
            ?? [];
        var rules = new NationRise(
            next.UpgradeFamousCityCount,
            next.GuildLevel,
            next.OpenEra,
            requiredGreatCities,
            requiredCityLevel,
            next.RankLimit == 1,
            [.. beatenAlliances]
        );
        return rules.ConditionsFor(
            new(
                progress.CityCount,
                Alliance?.Level ?? 0,
                progress.Opera,
                progress.LvLimitCityCount,
                progress.RankLimit,
                progress.Eliminated
            )
        );
    }

    /// <summary>Shows the conditions and rewards of the nation's next rank.</summary>
    /// <param name="level">The current rank.</param>
    public void UpdatePromoNationUI(int level)
    {
        if (
            Shown is not { } panel
            || level < NationRanks.Duchy
            || Eras is not { } eras
            || GetRankRow(level + 1) is not { } next
        )
            return;
        var conditions = GetConditions(next, mnationPromInfo)
            .Select(condition => new AlliaNationCondition(GetPromotionText(condition, next, eras), condition.IsMet))
            .ToList();
        panel.DisplayCondtions(conditions);
        // There is no rank above the highest one, so show the rewards that this one has brought.
        panel.DisplayRewards(GetRewards(GetRankRow(Math.Min(level + 1, NationRanks.Overlord)) ?? next));
        panel.EnableBuildBtn(
            level < NationRanks.Overlord && conditions.TrueForAll(static condition => condition.achived)
        );
    }

    static string GetPromotionText(
        NationRise.Condition condition,
        GuildStateConfInfo next,
        WorldTrendDataService eras
    ) =>
        condition.Need switch
        {
            NationNeed.Beaten => API.Text.GetUIString(
                $"AllianceNation{BeatenTextOffset + condition.Of}",
                condition.Count
            ),
            NationNeed.FamousCities => API.Text.GetUIString(
                next.UpgradeNextToLimit != 0
                    ? "AllianceNation306" // "{0} famous cities next to each other"
                    : "AllianceNation201", // "Famous cities: {0}"
                condition.Count
            ),
            NationNeed.First => API.Text.GetUIString("AllianceNation202"), // "Most famous cities in its region"
            // "Alliance level: {1}"
            NationNeed.Level => API.Text.GetUIString("AllianceNation304", AllianceTexts.OwnTitle, condition.Count),
            // "Era: {0}"
            NationNeed.Era => API.Text.GetUIString("AllianceNation300", eras.GetTrendName(condition.Count)),
            _ => API.Text.GetUIString("AllianceNation305", condition.Count, condition.Of), // "Level {1} famous…"
        };

    /// <summary>
    /// Returns the rewards of a nation's rank: first the features that it unlocks, then its effects, then the room for
    /// more members.
    /// </summary>
    static List<RewardsData> GetRewards(GuildStateConfInfo row)
    {
        if (API.Buff.GetEffectTypeInfo(Tolerant.Int(row.PlayerEffect)) is not { } effect)
            return [];
        var before = effect.EffectDes1.Split(',');
        var after = effect.EffectDes2.Split(',');
        var no = API.Text.GetUIString("UINo");
        var yes = API.Text.GetUIString("UIYes");
        return
        [
            .. GetUnlockedFeatures(row.GuildState)
                .Select(textKey => new RewardsData(API.Text.GetUIString(textKey), no, yes)),
            .. effect
                .EffectTitle.Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(
                    (title, i) =>
                        new RewardsData(API.Text.GetBuffString(title), GetBuffText(before, i), GetBuffText(after, i))
                ),
            new(
                API.Text.GetUIString("UIAlliance_Members"),
                $"+{GetRankRow(row.GuildState - 1)?.GuildMemberAdd ?? 0}",
                $"+{row.GuildMemberAdd}"
            ),
        ];

        static string GetBuffText(string[] keys, int index) =>
            index < keys.Length ? API.Text.GetBuffString(keys[index]) : "";

        static string[] GetUnlockedFeatures(int state) =>
            state switch
            {
                NationRanks.Duchy
                    when API.GameFunc.GetUpdateModuleGameFuncSate(
                        SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_GUILD_SHOP
                    ) => ["CountryShop_Title"],
                NationRanks.Kingdom => ["RedeployButton35"], // "Declare war"
                _ => [],
            };
    }
}
