using static Ordovan.GameLogic.Service.AllianceService;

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
        public bool used;

        object IRowAbout.About => id;
    }

    /// <summary>A condition for the alliance's next rank, and whether it is met.</summary>
    public sealed record AlliaNationCondition(string condition, bool achived);

    /// <summary>
    /// A reward of the alliance's next rank. <c>c1</c> is its name, <c>c2</c> its value now, and <c>c3</c> its value
    /// afterwards.
    /// </summary>
    public sealed record RewardsData(string c1, string c2, string c3);

    NationPromInfo mnationPromInfo = new();
    NationColorData? mClrData;

    /// <summary>Whether the nation will be founded as soon as the server accepts its colour.</summary>
    bool isFounding;

    static int State => API.Role.GuildState;
    static AllianceService? Hub => API.DataService.Running<AllianceService>();
    static WorldTrendDataService? Eras => API.DataService.Running<WorldTrendDataService>();

    /// <summary>
    /// Returns the row with this index in the table of ranks. It contains the conditions for reaching the rank.
    /// </summary>
    static GuildStateConfInfo? RowAt(int place) => Tables.Get<GuildStateConfSerializer>()?.GetDetailInfo(place);

    static GuildStateConfInfo? RowOf(int state) =>
        Tables.Get<GuildStateConfSerializer>()?.GetGuildStateConfInfoByState(state);

    protected override void OnStart(VarStore? varStore)
    {
        mClrData = null;
        isFounding = false;
        Receive<NationConditionList>(AllianceAnswers.SC_GUILD_ESTABLISH_CONDITION, OnEstablishConditionRlt);
        Receive<NationProgress>(AllianceAnswers.SC_GUILD_STATE_UPGRADE_CONDITION, progress =>
        {
            mnationPromInfo = NationPromInfo.From(progress);
            UpdatePromoNationUI(State);
        });
        Receive(AllianceAnswers.SC_GUILD_ESTABLISH_STATE_UPGRADE, static args =>
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString(args.GetInt() == 1 ? "AllianceNation250" : "AllianceNation251"),
                MessageBoxType.OK
            )
        );
        Receive<NationColourChosen>(AllianceAnswers.SC_GUILD_STATE_COLOUR, OnChoseClrRlt);
        Follow(RolePropertyManager.GUILDSTATE, OnGuildPropertyChange);
        FollowMembers(AskConditions);
        // Ask for the conditions again in a new era, because one of them is about the era.
        Listen(EventDefine.OnWorldTrendChange, _ => AskConditions());
        // Only the leader can promote the alliance, so close the window after a change of leadership.
        Follow(RolePropertyManager.GUILDPOSTITON, () =>
        {
            if (API.Role.GuildPosition != AllianceService.LeaderID)
                API.UIService.Close(this);
        });
        Request(AskConditions);
    }

    protected override void OnPanel(AllianceBuildNation panel)
    {
        panel.On(AllianceBuildNation.ON_CLICK_BUILD, () =>
        {
            if (State < NationRanks.Duchy)
            {
                mClrData = null;
                panel.OnShowPalette(GetFreeColours());
            }
            else
                Spending.Send(panel.BuildButton, static () => State, SendPromote);
        });
        panel.On<NationColorData>(AllianceBuildNation.ON_CHOOSE_CLR, ChoseNationClr);
        panel.On(AllianceBuildNation.ON_CHOOSE_CONFIRM_CLR, () => OnConfirmClr(panel));
    }

    static void AskConditions() =>
        Helper.Net.Send(
            State < NationRanks.Duchy
                ? AllianceOrders.CS_GUILD_ESTABLISH_STATE_COND
                : AllianceOrders.CS_GUILD_ESTABLISH_STATE_UPGRADE_COND
        );

    static void SendPromote()
    {
        if (State < NationRanks.Duchy)
            Helper.Net.Send(AllianceOrders.CS_GUILD_ESTABLISH_STATE);
        else if (State < NationRanks.Overlord)
            Helper.Net.Send(AllianceOrders.CS_GUILD_ESTABLISH_STATE_UPGRADE, State + 1);
    }

    void OnGuildPropertyChange()
    {
        Shown?.UpdateUI();
        AskConditions();
    }

    /// <summary>
    /// Returns the icon of a nation's rank, or an empty text if the rank isn't in the table. The table has each icon in
    /// the row before that of its rank.
    /// </summary>
    public static string GetBuildNationIcon(int level) =>
        RowAt(Math.Max(1, level)) is null ? "" : RowAt(Math.Max(1, level) - 1)?.Icon ?? "";

    // ---------- colours

    static List<NationColorData> GetFreeColours()
    {
        if (Hub is not { } hub)
            return [];
        var count = Tables.Get<NationColorSerializer>()?.Count ?? 0;
        return
        [
            .. Enumerable
                .Range(0, count)
                .Where(id => !hub.NationUsedClr.ContainsValue(id))
                .Select(id => new NationColorData { id = id, clr = hub.GetAllianceClrByID(id) }),
        ];
    }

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
        Spending.Send(
            panel.ConfirmButton,
            static () => State,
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
            AskForOverview();
            return;
        }
        // Another nation may have taken the chosen colour.
        if (mClrData is { } chosen && Hub?.NationUsedClr.ContainsValue(chosen.id) == true)
            mClrData = null;
        Shown?.FreshPalette(GetFreeColours(), mClrData);
    }

    // ---------- conditions

    /// <summary>Shows the conditions for founding a nation. Those without a text are left out.</summary>
    void OnEstablishConditionRlt(NationConditionList list)
    {
        if (Shown is not { } panel || RowOf(NationRanks.Duchy) is not { } duchy)
            return;
        var conditions = new List<AlliaNationCondition>();
        foreach (var condition in list.Conditions)
            if (GetText(condition.Need, duchy) is { Length: > 0 } text)
                conditions.Add(new(text, condition.IsMet));
        panel.DisplayCondtions(conditions);
        panel.DisplayRewards(RewardsOf(duchy));
        panel.EnableBuildBtn(conditions.TrueForAll(static condition => condition.achived));
    }

    static string GetText(NationNeed need, GuildStateConfInfo duchy) =>
        need switch
        {
            NationNeed.FamousCities => API.Text.GetUIString(
                "AllianceNation301",
                Hub?.GuildTitleName,
                duchy.UpgradeFamousCityCount
            ),
            NationNeed.Level => API.Text.GetUIString("AllianceNation304", Hub?.GuildTitleName, duchy.GuildLevel),
            NationNeed.Era => API.Text.GetUIString("AllianceNation300", Eras?.GetTrendName(duchy.OpenEra)),
            NationNeed.GreatCities when duchy.FamousLevelLimit is { ItemName: > 0, ItemVaule: > 0 } limit =>
                API.Text.GetUIString("AllianceNation305", limit.ItemName, limit.ItemVaule),
            _ => "",
        };

    /// <summary>Returns the conditions for a nation's next rank, by the same rules as on the server.</summary>
    static IEnumerable<NationRise.Condition> ConditionsOf(GuildStateConfInfo next, NationPromInfo have)
    {
        var great = next.FamousLevelLimit is { ItemName: > 0 } limit ? (limit.ItemName, limit.ItemVaule) : default;
        return new NationRise(
            next.UpgradeFamousCityCount,
            next.GuildLevel,
            next.OpenEra,
            great.ItemName,
            great.ItemVaule,
            next.RankLimit == 1,
            [.. next.UpgradeAttckGuild?.List.Select(static enemy => (enemy.GuildLevel, enemy.EliCount)) ?? []]
        ).ConditionsFor(
            new(have.CityCount, Hub?.Level ?? 0, have.Opera, have.LvLimitCityCount, have.RankLimit, have.Eliminated)
        );
    }

    public void UpdatePromoNationUI(int level)
    {
        if (Shown is not { } panel || level < NationRanks.Duchy || Eras is not { } eras || RowAt(level) is not { } next)
            return;
        var conditions = ConditionsOf(next, mnationPromInfo)
            .Select(condition => new AlliaNationCondition(
                condition.Need switch
                {
                    RiseNeed.Beaten => API.Text.GetUIString($"AllianceNation{204 + condition.Of}", condition.Count),
                    RiseNeed.Cities => API.Text.GetUIString(
                        next.UpgradeNextToLimit != 0 ? "AllianceNation306" : "AllianceNation201",
                        condition.Count
                    ),
                    RiseNeed.First => API.Text.GetUIString("AllianceNation202"),
                    RiseNeed.Level => API.Text.GetUIString("AllianceNation304", Hub?.GuildTitleName, condition.Count),
                    RiseNeed.Era => API.Text.GetUIString("AllianceNation300", eras.GetTrendName(condition.Count)),
                    _ => API.Text.GetUIString("AllianceNation305", condition.Count, condition.Of),
                },
                condition.IsMet
            ))
            .ToList();
        panel.DisplayCondtions(conditions);
        // There is no rank above the highest one, so show the rewards that this one has brought.
        panel.DisplayRewards(RewardsOf(RowOf(Math.Min(level + 1, NationRanks.Overlord)) ?? next));
        panel.EnableBuildBtn(
            level < NationRanks.Overlord && conditions.TrueForAll(static condition => condition.achived)
        );
    }

    /// <summary>
    /// Returns the rewards of a nation's rank: first the features that it unlocks, then its effects, then the room for
    /// more members.
    /// </summary>
    static List<RewardsData> RewardsOf(GuildStateConfInfo row)
    {
        if (API.Buff.GetEffectTypeInfo(Tolerant.Int(row.PlayerEffect)) is not { } effect)
            return [];
        var before = effect.EffectDes1.Split(',');
        var after = effect.EffectDes2.Split(',');
        var no = API.Text.GetUIString("UINo");
        var yes = API.Text.GetUIString("UIYes");
        return
        [
            .. GetUnlockedFeatures(row.GuildState).Select(what => new RewardsData(API.Text.GetUIString(what), no, yes)),
            .. effect
                .EffectTitle.Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select((title, i) => new RewardsData(API.Text.GetBuffString(title), Text(before, i), Text(after, i))),
            new(
                API.Text.GetUIString("UIAlliance_Members"),
                $"+{RowOf(row.GuildState - 1)?.GuildMemberAdd ?? 0}",
                $"+{row.GuildMemberAdd}"
            ),
        ];

        static string Text(string[] keys, int at) => at < keys.Length ? API.Text.GetBuffString(keys[at]) : "";

        static string[] GetUnlockedFeatures(int state) =>
            state switch
            {
                NationRanks.Duchy
                    when API.GameFunc.GetUpdateModuleGameFuncSate(
                        SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_GUILD_SHOP
                    ) => ["CountryShop_Title"],
                NationRanks.Kingdom => ["RedeployButton35"],
                _ => [],
            };
    }
}

/// <summary>The alliance's progress towards its next rank.</summary>
public sealed class NationPromInfo
{
    /// <summary>The number of famous cities that the alliance holds.</summary>
    public int CityCount;

    // The numbers of alliances and nations that were beaten: all of them, then those of each rank.
    public int EliminaCountryCount;
    public int EliminaAllianceCount;
    public int EliminaDuchyCount;
    public int EliminaRealmCount;
    public int EliminaEmpireCount;
    public int EliminaSuperEmpireCount;
    public int EliminaOverlordCount;

    /// <summary>The number of famous cities whose level is high enough for the next rank.</summary>
    public int LvLimitCityCount;

    /// <summary>Whether no other alliance holds more famous cities in the region.</summary>
    public bool RankLimit;

    /// <summary>Whether the world has reached the era that the next rank needs.</summary>
    public bool Opera;

    public static NationPromInfo From(NationProgress progress)
    {
        return new()
        {
            CityCount = progress.FamousCities,
            EliminaCountryCount = progress.Beaten,
            EliminaAllianceCount = Beaten(GuildLevel.Alliance),
            EliminaDuchyCount = Beaten(GuildLevel.Duchy),
            EliminaRealmCount = Beaten(GuildLevel.Realm),
            EliminaEmpireCount = Beaten(GuildLevel.Empire),
            EliminaSuperEmpireCount = Beaten(GuildLevel.SuperEmpire),
            EliminaOverlordCount = Beaten(GuildLevel.Overlod),
            LvLimitCityCount = progress.GreatCities,
            RankLimit = progress.IsFirst,
            Opera = progress.HasEra,
        };

        // The first rank is that of an alliance, which isn't a nation yet.
        int Beaten(GuildLevel rank) => Tolerant.Int(progress.BeatenOfRank.ElementAtOrDefault((int)rank - 1) ?? "");
    }

    /// <summary>Returns how many alliances of this rank the player's alliance has defeated.</summary>
    public int Eliminated(int state) =>
        (GuildLevel)state switch
        {
            GuildLevel.Alliance => EliminaAllianceCount,
            GuildLevel.Duchy => EliminaDuchyCount,
            GuildLevel.Realm => EliminaRealmCount,
            GuildLevel.Empire => EliminaEmpireCount,
            GuildLevel.SuperEmpire => EliminaSuperEmpireCount,
            GuildLevel.Overlod => EliminaOverlordCount,
            _ => 0,
        };
}
