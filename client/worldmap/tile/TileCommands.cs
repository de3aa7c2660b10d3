using static Ordovan.GameLogic.UI.RedeployPanel;
using static Ordovan.GameLogic.UI.TileCommand;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// What the buttons of the tile card do. Most open a window, or raise an event of the card that
/// <c>RedeployPanelService.Orders.cs</c> handles.
/// </summary>
sealed class TileCommands(RedeployPanel card, ClickedPlace place)
{
    public void Execute(TileCommand button) => GetCommand(button)?.Invoke();

    Action? GetCommand(TileCommand button) =>
        button switch
        {
            // Armies
            Attack => () => ChooseAttackers(MarchType.PURPOSE_TYPE_FIGHT),
            KeepMarching => () =>
                AdvancedOrders.StartStandingOrder(() => ChooseAttackers(MarchType.PURPOSE_TYPE_AUTO_EXPEDITION)),
            Storm => StormCity,
            AttackTogether => () => ConfirmAttack(() => ChooseFort(MarchType.PURPOSE_TYPE_FIGHT)),
            DefendTogether => () => ChooseFort(MarchType.PURPOSE_TYPE_Defend),
            RecruitTogether => () => OpenInstead<ConfirmConscriptPanelService>(place.Position),
            Duel => () => ChooseArmy(MarchType.PURPOSE_TYPE_PVP),
            Sweep => () => ChooseArmy(MarchType.PURPOSE_TYPE_SWEEP),
            KeepSweeping => () =>
                AdvancedOrders.StartStandingOrder(() => ChooseArmy(MarchType.PURPOSE_TYPE_AUTO_SAODANG)),
            Station => () => ChooseArmy(MarchType.PURPOSE_TYPE_Defend),
            Watch => () => AdvancedOrders.StartStandingOrder(() => ChooseArmy(MarchType.PURPOSE_TYPE_AUTO_DEFEND)),
            SeaWatch => GuardSea,
            MoveIn => () => ChooseArmy(MarchType.PURPOSE_TYPE_TRANSFER),
            CarryGoods => () => ChooseArmy(MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT),
            Gather => () => ChooseArmy(MarchType.PURPOSE_TYPE_COLLECT),
            Train => () => ChooseArmy(MarchType.PURPOSE_TYPE_TRAIN),
            Search => () => ChooseArmy(MarchType.PURPOSE_TYPE_SEARCH),
            Salvage => () => ChooseArmy(MarchType.PURPOSE_TYPE_SALVAGE),
            HuntTreasure => () => ChooseArmy(MarchType.PURPOSE_TYPE_SINGULARITY_HUNT),
            UncoverSecrets => () => ChooseArmy(MarchType.PURPOSE_TYPE_SINGULARITY_SECRETS),
            Survey => () => ChooseArmy(MarchType.PURPOSE_TYPE_SINGULARITY_ADDRESSING),
            Scout => () => ChooseArmy(MarchType.PURPOSE_TYPE_SINGULARITY_PROBE),

            // Land and cities
            GiveUp => () => RaiseForLandOrCity(CLICK_ABANDON_TILE, CLICK_ABANDON_CITY),
            Keep => () => RaiseForLandOrCity(CLICK_CANCLE_ABANDON_TILE, CLICK_CANCLE_ABANDON_CITY),
            EnterCity => () => card.Raise(CLICK_MAINCITY, place.Position),
            MakeMainCity when place.OwnCity is { } city => () => card.Raise(CLICK_SUBCITY_SETMAINCITY, city.Uid),
            MakeOutpost when place.OwnCity is { } city => () => card.Raise(CLICK_SUBCITY_SETFUSHUCITY, city.Uid),
            MakeBranchCity when place.OwnCity is { } city => () => card.Raise(CLICK_FUSHUCITY_SUBCITY, city.Uid),
            Rename when place.OwnCity is { } city => () => card.Raise(CLICK_CHANGENAME, city.Uid),
            StrengthenCity when place.OwnCity is { } city => () =>
                API.UIService.Open<UpgradeCityPanelService>(new UpgradeCityPanelService.Arguments(city.Uid)),
            Truce => AskForTruce,
            EndTruce => () => card.Raise(CLICK_CANCLE_AVOID, place.Position),
            MoveCityHere => MoveMainCity,
            MoveToRuins => () => card.Raise(CLICK_MOVECITY_ACTIVITY, place.Position),
            Effects => () =>
                API.UIService.Open<CityStatePanelService>(
                    new CityStatePanelService.Arguments(place.Position.x, place.Position.y, place.Kind)
                ),
            Gains => ShowGainsOfFamousCity,
            UpgradeFamousCity => () => API.UIService.Open<FamousCityUpgradePanelService>(place.Building!),

            // Forts and estates
            BuildFortHere => () => ChooseBuilding<AllianceBuildPanelService>(BuildSite.FortRefusal),
            BuildEstateHere => () => ChooseBuilding<PersonalBuildPanelSvr>(BuildSite.EstateRefusal),
            HelpBuildFort or HelpBuildOwnEstate or HelpBuildAllysEstate => () =>
                ChooseArmy(MarchType.PURPOSE_TYPE_BUILD_FORT),
            ViewFort => () => OpenInstead<AllianceFortMainPanelService>(place.Position),
            VisitFort => () => OpenInstead<AllianceFortEntrancePanelService>(place.Position),
            Inspire => () => OpenInstead<WarFortSelPanelService>(place.Position),
            Strengthen => () => OpenInstead<WarWarnSelPanelService>(place.Position),
            ViewEstate => () =>
                API.UIService.Open<PersonalBuildUPanelSvr>(
                    new PersonalBuildUPanelSvr.Arguments(place.Position, place.Building!.CityType)
                ),
            PullDownFort => () => card.Raise(CLICK_DELETE, place.Position),
            PullDownEstate => () => card.Raise(PullDownEstateClicked, place.Position),
            KeepEstate => () => card.Raise(KeepEstateClicked, place.Position),

            // Alliances and wars
            Passage => () =>
                API.UIService.Open<BuyPassRightPanelService>(new BuyPassRightPanelService.Arguments(place.Tile.areaID)),
            Rally => StartRally,
            EndRally => () => card.Raise(CLICK_CANCEL_ASSEMBLY, RallyHere),
            DeclareWar => () =>
                API.UIService.Open<DeclaWarPanelService>(
                    new DeclaWarPanelService.Arguments(
                        place.Building!.AllianceName,
                        place.Building.Name,
                        place.Tile.dataX,
                        place.Tile.dataY
                    )
                ),
            Stratagem => () =>
                API.UIService.Open<StratagemPanelService>(
                    new StratagemPanelService.Arguments(place.Tile.dataX, place.Tile.dataY)
                ),
            Catapult => UseCatapult,
            ReleaseCity or RevokeRelease => OpenReleaseChoice,

            // Trade
            SailThere => SendFleet,
            Trade when place.TradeHouse is { } house => () => TradeVisits.TryEnter(house),
            BuyGoods when place.UnpaidTrade is { } trade => () =>
                API.UIService.Open<BourseRepayPanelService>(new BourseRepayPanelService.Arguments(trade.TaskUID)),
            Help when TileButtons.IsPeace => () => API.UIService.Open<HelpEra0PanelService>(),
            Help => () => API.UIService.Open<HelpEra1PanelService>(),
            _ => null,
        };

    // ---------- armies

    /// <summary>Lets the player choose an army that marches to this place.</summary>
    void ChooseArmy(MarchType purpose) => ChooseArmy(purpose, place.Position);

    /// <param name="target">The end of the march, which isn't always the clicked place.</param>
    void ChooseArmy(MarchType purpose, IntVector2 target)
    {
        // A sweep always meets one army, no matter how many have been beaten before.
        var armies =
            StandingOrderKind.MarchFor(purpose) == MarchType.PURPOSE_TYPE_SWEEP ? 1 : place.Detail?.Guards ?? 0;
        card.Raise(
            CLICK_CHUZHEN,
            new MapMarch(purpose, target.x, target.y)
            {
                Troops = place.Soldiers * armies,
                Returning = place.Detail is { } detail
                    ? (detail.GuardsReturn, place.Soldiers * detail.AllGuards)
                    : default,
                Level = place.Detail?.GuardLevel ?? 0,
                Guards = NpcArmies.GetHeroes(place.GuardArmy),
                IsHeld = place.IsHeldByOthers,
                WorldBuildInfo = purpose == MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT ? place.Building : null,
                BuildType = place.Building?.CityType ?? default,
            }
        );
    }

    /// <summary>Lets the player choose the fort for a group march to this place.</summary>
    void ChooseFort(MarchType purpose) =>
        OpenInstead<ChooseFortPanelService>(
            new ChooseFortPanelService.Arguments(new(place.Tile.dataX, place.Tile.dataY), purpose, place.Name)
        );

    /// <summary>Lets the player choose an army that attacks the place.</summary>
    public void ChooseAttackers(MarchType purpose) => ConfirmAttack(() => ChooseArmy(purpose));

    /// <summary>
    /// Attacks a city directly, which a stratagem of the alliance allows. If the city has a truce, shows a message
    /// instead.
    /// </summary>
    void StormCity()
    {
        if (place.HasTruce)
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(MarchRefusals.HasTruce));
        else
            ChooseAttackers(MarchType.PURPOSE_TYPE_STORM);
    }

    /// <summary>
    /// Begins an attack. If somebody holds the place and the player is protected after a defeat, they first have to
    /// confirm that this protection ends. On the server, <c>Targets.IsAttackOnHolder</c> decides whether it does.
    /// </summary>
    void ConfirmAttack(Action attack)
    {
        var (player, alliance) = MapGoal.GetHolderNames(place.Position);
        if (player.Length + alliance.Length == 0)
            attack();
        else
            ConfirmEndOfProtection(
                player.Length == 0 ? "Redeploy_Tip_ChuZhengNoPlayer" : "Redeploy_Tip_ChuZheng",
                attack
            );
    }

    /// <summary>
    /// Asks for a confirmation if the player is protected after a defeat, because the action ends the protection.
    /// </summary>
    static void ConfirmEndOfProtection(string question, Action action)
    {
        if (API.Role.OccupyProtectTime <= GameTime.GetServerTimestamp)
            action();
        else
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString(question),
                MessageBoxType.OK_CANCEL,
                _ => action(),
                titleContent: "RedeployButton26" // "End truce"
            );
    }

    /// <summary>
    /// Sends an army to guard a part of the sea from its middle. Water along a coast belongs to an area on land, so the
    /// army goes to the clicked tile instead.
    /// </summary>
    void GuardSea() =>
        ChooseArmy(
            MarchType.PURPOSE_TYPE_SEA_DEFEND,
            WorldMapManager.Instance.GetArea(place.Tile.dataX, place.Tile.dataY)
                is { layer: LayerSetting.TypeEnum.DepthSea, center: var center }
                ? new(center.x, center.y)
                : place.Position
        );

    /// <summary>Lets the player choose a fleet for a trading voyage, or tells them why they can't send one.</summary>
    void SendFleet()
    {
        if (GetTradeObstacle() is { } obstacle)
            API.CommonUI.ShowSystemText(API.Text.GetSysString(obstacle));
        else
            ChooseArmy(MarchType.PURPOSE_TYPE_TRADE_HOME_TO_SRC);
    }

    /// <summary>
    /// Returns why the player can't send a fleet to this trade house now, as a text key, or null if they can.
    /// </summary>
    string? GetTradeObstacle()
    {
        if (place.TradeHouse is not { } house || API.DataService.Running<VivuzovedTradeDataService>() is not { } trade)
            return null;
        var obstacle = SeaTrade.ReasonNotToSail(
            API.Role.TradeShipyardLevelUpCap,
            // Players can exchange items at every house that their captains know.
            isKnown: trade.mTradeHouseExchangeRecord.GetDataBySourceTradeID(house.TradeID) is not null,
            trade.FreeFleets,
            isTaken: trade.tradeHouseTaskRecord.GetDataBySourceTradeUID(house.TradeID) is not null
                || TradePlaces.HasFleetFor(house)
        );
        // Players who have both cards get a shorter text, which doesn't mention the shipyard.
        return obstacle == SeaTrade.AllAtSea && API.Role is { HasMonthCard: true, HasQuarterCard: true }
            ? "tips_trade_house_error_9" // "All your fleets are at sea."
            : obstacle;
    }

    // ---------- land and cities

    void RaiseForLandOrCity(int landEvent, int cityEvent) =>
        card.Raise(place.IsOutpost ? cityEvent : landEvent, place.Position);

    /// <summary>Asks for a truce for the city, unless it had one recently.</summary>
    void AskForTruce()
    {
        var secondsToWait = (place.Detail?.NextTruce ?? 0) - GameTime.GetServerTimestamp;
        if (secondsToWait > 0)
            API.CommonUI.ShowSystemText(API.Text.GetSysString(Truces.TooSoon, Wording.PreciseDuration(secondsToWait)));
        else
            card.Raise(CLICK_AVOID, place.Position, place.IsOwnBuilding);
    }

    void MoveMainCity()
    {
        var region = Realm.RegionOf(WorldMapManager.ProvinceOf(place.Tile.areaID));
        var isNewRegion = TileButtons.IsPeace && region != API.Role.BornSuperRegion;
        // Without a main city the player stays protected, because they only choose a place for the new one.
        if (API.Role.IsMainCityExist)
            ConfirmEndOfProtection("Redeploy_Tip_MoveCity", RaiseMove);
        else
            RaiseMove();

        void RaiseMove() => card.Raise(CLICK_MOVECITY, place.Position, isNewRegion);
    }

    void ShowGainsOfFamousCity()
    {
        var city = place.Building!;
        var gains = AllianceCityTexts.GetFamousCityBonus(
            WorldMapManager.GetAreaId(city.ServerX, city.ServerY),
            city.Level
        );
        // Start several gains on a new line, because they are listed below each other.
        if (gains.Contains('\n'))
            gains = '\n' + gains;
        card.Raise(
            CLICK_OCCUPOTION_CITYS,
            city.Name,
            gains,
            WorldMapManager.ProvinceNameAt(city.ServerX, city.ServerY)
        );
    }

    /// <summary>
    /// Opens a window in which the player chooses what to build here. If nothing can stand here, tells them why.
    /// </summary>
    void ChooseBuilding<T>(Func<int, int, Func<int, int, SiteTile?>, string?> findRefusal)
        where T : BaseService
    {
        var (x, y) = (place.Tile.dataX, place.Tile.dataY);
        if (findRefusal(x, y, WorldMapManager.GetSiteTile) is { } refusal)
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(refusal));
        else
            OpenInstead<T>(new IntVector2(x, y));
    }

    // ---------- alliances and wars

    /// <summary>
    /// Calls the whole alliance to this place, unless it has already been called somewhere a short time ago.
    /// </summary>
    void StartRally()
    {
        var secondsToWait = (place.Detail?.NextRally ?? 0) - GameTime.GetServerTimestamp;
        if (secondsToWait > 0)
            API.CommonUI.ShowSystemText(
                API.Text.GetSysString(Rallies.TooEarly, Wording.PreciseDuration(secondsToWait))
            );
        else
            card.Raise(CLICK_ASSEMBLY, RallyHere);
    }

    /// <summary>The call of the alliance to this place.</summary>
    AllianceRally RallyHere =>
        new()
        {
            Province = WorldMapManager.ProvinceOf(place.Tile.areaID),
            X = place.Tile.dataX,
            Y = place.Tile.dataY,
        };

    /// <summary>Opens the window for a shot at the city, or tells the player why it can't be shot at.</summary>
    void UseCatapult()
    {
        if (place.Catapult is not { } catapult)
            return;
        // The window itself shows that the alliance has too few orders, or that the catapult is being loaded.
        var canConfirm =
            catapult.Result
            is ThrowToneErrCode.CATE_SUCCEED
                or ThrowToneErrCode.CATE_GUILDORDER_NOTFILL
                or ThrowToneErrCode.CATE_CAT_CD;
        if (canConfirm)
            API.UIService.Open<ThrowToneTipsPanelSvr>(catapult);
        else
            API.CommonUI.ShowSystemText(API.Text.GetSysString("ThrowToneErr_" + catapult.Result));
    }

    /// <summary>
    /// Opens the window in which the player confirms that they release a member's city, or revoke that. The server
    /// doesn't allow the release in the core of an old nation.
    /// </summary>
    void OpenReleaseChoice()
    {
        if (place is not { ReleaseChoice: { } choice, Position: var (x, y) })
            return;
        var province = WorldMapManager.ProvinceAt(x, y);
        if (
            choice.Choice == ReleaseOption.Release
            && API.GameFunc.GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT)
            && Tables.Get<DAncientCInfoSer>()?.GetData(province)?.isCore == TableFlag.Yes
        )
            API.CommonUI.ShowSystemText(API.Text.GetSysString("system_cant_declare_ancient_core_city"));
        else
            API.UIService.Open<CityDeclarePanelSvr>(choice);
    }

    // ---------- windows

    /// <summary>
    /// Opens a window and closes the card, because the card and its buttons would cover what the player wants to see.
    /// </summary>
    static void OpenInstead<T>(object arguments)
        where T : BaseService
    {
        API.UIService.Open<T>(arguments);
        API.UIService.Close<RedeployPanelService>();
    }
}
