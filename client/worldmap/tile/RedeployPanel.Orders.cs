namespace Ordovan.GameLogic.UI;

// Commands that need a check or a confirmation first, or that depend on what is at the place.
public sealed partial class RedeployPanel
{
    static CityInfoService? Cities => API.DataService.Running<CityInfoService>();

    // ---------- armies

    /// <summary>Lets the player choose an army that marches to this place.</summary>
    void ChooseArmyFor(MarchType purpose)
    {
        if (mBuildInfo is { } city)
            ChooseArmyFor(purpose, (int)city.ServerX, (int)city.ServerY);
        else
            ChooseArmyFor(purpose, mTile!.dataX, mTile.dataY);
    }

    void ChooseArmyFor(MarchType purpose, int x, int y) => Raise(CLICK_CHUZHEN, PlanMarch(purpose, x, y));

    /// <summary>Creates the plan of a march, with what is known about the enemies at this place.</summary>
    ChooseArmyLogicWorldMap PlanMarch(MarchType purpose, int x, int y)
    {
        // A sweep always meets one army, no matter how many have been beaten before.
        var armies =
            StandingOrderKind.MarchFor(purpose) == MarchType.PURPOSE_TYPE_SWEEP
                ? 1
                : mTileDetailInfo?.nGuardLeaveCount ?? 0;
        return new(purpose, x, y)
        {
            Troops = (View?.Soldiers ?? 0) * armies,
            Returning = View is { Detail: var detail } view
                ? (detail.nDefendersTime, view.Soldiers * detail.nDefendersCount)
                : default,
            Level = mTileDetailInfo?.nDefendersLevel ?? 0,
            Guards = HeroManager.Instance.GetGuards(View?.GuardArmy ?? 0),
            IsHeld = IsHeldByOthers,
            WorldBuildInfo = purpose == MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT ? mBuildInfo : null,
            BuildType = mBuildInfo?.CityType ?? default,
        };
    }

    /// <summary>
    /// Whether another player or alliance holds the place. Until the server has answered, assume that one does.
    /// </summary>
    bool IsHeldByOthers
    {
        get
        {
            if (mTileDetailInfo is not { } detail)
                return true;
            if (detail.strOwnerName.Length > 0)
                return detail.strOwnerName != API.Role.Name;
            return detail.notFormatAllianceName.Length > 0 && !IsOwnAlliance(detail.notFormatAllianceName);
        }
    }

    /// <summary>
    /// Sends an army to guard a part of the sea from its middle. Water along a coast belongs to an area on land, so the
    /// army goes to the clicked tile instead.
    /// </summary>
    void GuardSea()
    {
        if (
            WorldMapManager.Instance.GetArea(mTile!.dataX, mTile.dataY) is
            { layer: LayerSetting.TypeEnum.DepthSea, center: var center }
        )
            ChooseArmyFor(MarchType.PURPOSE_TYPE_SEA_DEFEND, center.x, center.y);
        else
            ChooseArmyFor(MarchType.PURPOSE_TYPE_SEA_DEFEND);
    }

    /// <summary>
    /// Sends an army to attack. If somebody holds the city or field, the attack ends the protection that the player may
    /// have after a defeat, so they have to confirm it.
    /// </summary>
    void OnClickChuZheng(MarchType purpose) => ConfirmThenMarch(() => ChooseArmyFor(purpose));

    /// <summary>
    /// Attacks a city directly, which a stratagem of the alliance allows. If the city has a truce, shows a message
    /// instead.
    /// </summary>
    void OnClickStorm()
    {
        if (TargetHasTruce)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UIRedeploy47")); // "This city has a truce."
        else
            OnClickChuZheng(MarchType.PURPOSE_TYPE_STORM);
    }

    bool TargetHasTruce => mTileDetailInfo?.lAvoidWarTime > GameTime.GetServerTimestamp;

    /// <summary>
    /// Begins a march against the chosen place. If somebody holds it and the player is protected after a defeat, they
    /// first have to confirm that this protection ends.
    /// </summary>
    void ConfirmThenMarch(Action march)
    {
        var (owner, alliance) = mBuildInfo is { } city
            ? (city.PlayerUID, city.AllianceName)
            : (mTileDetailInfo?.strOwnerName ?? "", mTileInfo?.AllianceName ?? "");
        if (owner.Length + alliance.Length == 0)
            march();
        else
            ConfirmEndOfProtection(
                owner.Length == 0 ? "Redeploy_Tip_ChuZhengNoPlayer" : "Redeploy_Tip_ChuZheng",
                march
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
            API.CommonUI.ShowMsgBox(API.Text.GetUIString(question), MessageBoxType.OK_CANCEL, _ => action());
    }

    /// <summary>Whether the alliance is currently called to this province.</summary>
    bool IsRallyPoint => mTileDetailInfo?.lAllianceMarshall > GameTime.GetServerTimestamp;

    /// <summary>
    /// Calls the whole alliance to this place, unless it has already been called somewhere a short time ago.
    /// </summary>
    void OnClickAllianceMarshall()
    {
        var secondsToWait = (mTileDetailInfo?.lAllianceMarshallCoolTime ?? 0) - GameTime.GetServerTimestamp;
        if (secondsToWait > 0)
            API.CommonUI.ShowSystemText(
                API.Text.GetSysString("AllianceAssemblyCool", Wording.PreciseDuration(secondsToWait))
            );
        else
            Raise(CLICK_ASSEMBLY, Rally);
    }

    void OnClickCancelAllianceMarshall() => Raise(CLICK_CANCEL_ASSEMBLY, Rally);

    /// <summary>The call of the alliance to this place.</summary>
    AllianceRally Rally =>
        new()
        {
            Province = WorldMapManager.GetRegionProvinceId(mTile!.areaID),
            X = mTile.dataX,
            Y = mTile.dataY,
        };

    // ---------- cities

    /// <summary>Asks for a truce for the city, unless it had one recently.</summary>
    void OnClickAvoid()
    {
        var secondsToWait = (mTileDetailInfo?.lAvoidWarCoolTime ?? 0) - GameTime.GetServerTimestamp;
        if (secondsToWait > 0)
            API.CommonUI.ShowSystemText(
                API.Text.GetSysString("CityAvoidCoolTime", Wording.PreciseDuration(secondsToWait))
            );
        else
            Raise(CLICK_AVOID, BuildingTile, OwnBuilding is not null);
    }

    City? OwnCity => mBuildInfo is { } city ? Cities?.GetCityByPos(city.ServerX, city.ServerY) : null;
    ExtraCity? Outpost => mBuildInfo is { } city ? Cities?.GetExtraCityByPos(city.ServerX, city.ServerY) : null;
    string CityUID => OwnCity?.strUID ?? Outpost?.CityUID ?? "";

    /// <summary>
    /// The server time at which the holder loses the place that they are giving up; 0 if they keep it.
    /// </summary>
    long AbandonTime => OwnField?.mAbandonTime ?? Outpost?.Abandon ?? mTileInfo?.AbandonTime ?? 0;

    /// <summary>
    /// Whether the player can give the place up. Fields that they have just won from another player must be kept for a
    /// while. The land of the alliance can only be given up by officers.
    /// </summary>
    bool CanGiveUp =>
        OwnField is { } land
            ? land.mDelayedTime <= GameTime.GetServerTimestamp
            : Outpost is not null || HasRight(EAllianceRight.GUILD_AUZ_DROP_GUILD_GRID);

    void RaiseForLandOrCity(int landEvent, int cityEvent) =>
        Raise(Outpost is null ? landEvent : cityEvent, BuildingTile);

    /// <summary>
    /// Whether the player's city can move to the clicked place. This must be a small town that nobody holds, not even a
    /// player who is away and will return. Its province must be open to the player.
    /// </summary>
    bool CanMoveHere
    {
        get
        {
            if (mBuildInfo is not { PlayerUID: "" } town || !CityMoves.IsSmallTown(town.CityType))
                return false;
            if (Away.IsAway || mTileDetailInfo is not { strOwnerName: "" })
                return false;
            if (WorldMapManager.Instance.GetArea(town.ServerX, town.ServerY)?.link != true)
                return false;
            if (Tables.Get<AncientCountrySerializer>() is not { } countries)
                return true;
            var province = countries.GetLandType(WorldMapManager.GetRegionProvinceId(mTile!.areaID), out var land);
            return LandTypes.CanSettle(API.Role.AncientID, land, province?.AncientID ?? []);
        }
    }

    /// <summary>
    /// Whether the player's city can move to this town of the ruins. The town must be free, and the ruins must be open.
    /// </summary>
    bool CanMoveToRuins =>
        mBuildInfo is { PlayerUID: "" } town
        && RuinsHours.CanCityMoveTo((int)town.CityType)
        && Ruins.CanJoin
        && Ruins.Contains(town.ServerX, town.ServerY);

    void OnClickMoveCity()
    {
        var town = BuildingTile;
        var region = Realm.RegionOf(WorldMapManager.GetRegionProvinceId(mTile!.areaID));
        var isNewRegion = IsPeace && region != API.Role.BornSuperRegion;
        // Without a main city the player stays protected, because they only choose a place for the new one.
        if (API.Role.IsMainCityExist)
            ConfirmEndOfProtection("Redeploy_Tip_MoveCity", RaiseMove);
        else
            RaiseMove();

        void RaiseMove() => Raise(CLICK_MOVECITY, town, isNewRegion);
    }

    void OnClickCitySOccupationEffect()
    {
        var x = mBuildInfo!.ServerX;
        var y = mBuildInfo.ServerY;
        var gains = AllianceCityTexts.GetFamousCityBonus(WorldMapManager.GetAreaId(x, y), mBuildInfo.Level);
        // Start several gains on a new line, because they are listed below each other.
        if (gains.Contains('\n'))
            gains = '\n' + gains;
        Raise(
            CLICK_OCCUPOTION_CITYS,
            mBuildInfo.Name,
            gains,
            API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(x, y))
        );
    }
}
