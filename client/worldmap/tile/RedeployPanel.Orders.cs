namespace Ordovan.GameLogic.UI;

// Orders that need a confirmation, or that depend on what stands there.
public sealed partial class RedeployPanel
{
    static CityConvertService? Convert => API.DataService.Running<CityConvertService>();
    static CityInfoService? Cities => API.DataService.Running<CityInfoService>();

    // ---------- armies

    /// <summary>Lets the player choose an army that marches to this place.</summary>
    void SendTo(MarchType purpose)
    {
        if (mBuildInfo is { } city)
            SendTo(purpose, (int)city.ServerX, (int)city.ServerY);
        else
            SendTo(purpose, mTile!.dataX, mTile.dataY);
    }

    void SendTo(MarchType purpose, int x, int y) => Raise(CLICK_CHUZHEN, PlanMarch(purpose, x, y));

    /// <summary>Creates the plan of a march, with what is known about the enemies at this place.</summary>
    ChooseArmyLogicWorldMap PlanMarch(MarchType purpose, int x, int y)
    {
        // A sweep always meets one army, no matter how many have been beaten before.
        var armies = purpose is MarchType.PURPOSE_TYPE_SWEEP or MarchType.PURPOSE_TYPE_AUTO_SAODANG
            ? 1
            : mTileDetailInfo?.nGuardLeaveCount ?? 0;
        return new(purpose, x, y)
        {
            Troops = (View?.Soldiers ?? 0) * armies,
            Back = View is { Detail: var detail } view
                ? (detail.nDefendersTime, view.Soldiers * detail.nDefendersCount)
                : default,
            Level = mTileDetailInfo?.nDefendersLevel ?? 0,
            Guards = HeroManager.Instance.GuardsOf(View?.GuardArmy ?? 0),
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
            if (mTileDetailInfo is not { } known)
                return true;
            if (known.strOwnerName.Length > 0)
                return known.strOwnerName != API.Role.Name;
            return known.notFormatAllianceName.Length > 0 && !IsOurs(known.notFormatAllianceName);
        }
    }

    /// <summary>
    /// Lets an army guard a part of the sea from its middle. Along a coast, whose area has no middle at sea, it guards
    /// the clicked tile instead.
    /// </summary>
    void GuardSea()
    {
        if (
            WorldMapManager.Instance.GetArea(mTile!.dataX, mTile.dataY) is
            { layer: LayerSetting.TypeEnum.DepthSea, center: var middle }
        )
            SendTo(MarchType.PURPOSE_TYPE_SEA_DEFEND, middle.x, middle.y);
        else
            SendTo(MarchType.PURPOSE_TYPE_SEA_DEFEND);
    }

    /// <summary>
    /// Sends an army to attack. If somebody holds the city or field, the player first has to give up the truce that
    /// follows a defeat.
    /// </summary>
    void OnClickChuZheng(MarchType purpose) => CheckTruceThenMarch(() => SendTo(purpose));

    /// <summary>
    /// Attacks a city directly, which the stratagem allows. A truce of the city still prevents the attack.
    /// </summary>
    void OnClickStorm()
    {
        if (HasTruce)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UIRedeploy47"));
        else
            OnClickChuZheng(MarchType.PURPOSE_TYPE_STORM);
    }

    bool HasTruce => mTileDetailInfo?.lAvoidWarTime > GameTime.GetServerTimestamp;

    void CheckTruceThenMarch(Action march)
    {
        var (lord, alliance) = mBuildInfo is { } city
            ? (city.PlayerUID, city.AllianceName)
            : (mTileDetailInfo?.strOwnerName ?? "", mTileInfo?.AllianceName ?? "");
        if (lord.Length + alliance.Length == 0)
            march();
        else
            ConfirmEndOfTruce(lord.Length == 0 ? "Redeploy_Tip_ChuZhengNoPlayer" : "Redeploy_Tip_ChuZheng", march);
    }

    /// <summary>Asks for a confirmation if the player has a truce after a defeat, because the action ends it.</summary>
    static void ConfirmEndOfTruce(string question, Action act)
    {
        if (API.Role.OccupyProtectTime <= GameTime.GetServerTimestamp)
            act();
        else
            API.CommonUI.ShowMsgBox(API.Text.GetUIString(question), MessageBoxType.OK_CANCEL, _ => act());
    }

    /// <summary>Whether the alliance is currently called to this place.</summary>
    bool IsRallyPoint => mTileDetailInfo?.lAllianceMarshall > GameTime.GetServerTimestamp;

    /// <summary>Calls the whole alliance to the province, unless it did so recently.</summary>
    void OnClickAllianceMarshall()
    {
        var wait = (mTileDetailInfo?.lAllianceMarshallCoolTime ?? 0) - GameTime.GetServerTimestamp;
        var send = Rally(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY);
        if (wait > 0)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("AllianceAssemblyCool", Wording.Work(wait)));
        else
            API.UIService.Open<CommonTpsPanelService>(
                new MessageRequest(
                    API.Text.GetUIString("AllianceAssemblyDesc", Hours("RallyHours"), Hours("RallyPauseHours")),
                    MessageBoxType.OK_CANCEL,
                    _ => send(),
                    Title: "AllianceAssemblyTitle"
                )
            );

        static string Hours(string setting) =>
            Wording.Span(Tolerant.Int(API.Text.GetGameConfigString(setting)) * 3600L);
    }

    void OnClickCancelAllianceMarshall()
    {
        var send = Rally(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY);
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("UIAlliance_EndRally"), MessageBoxType.OK_CANCEL, _ => send());
    }

    Action Rally(AllianceOrders order)
    {
        var province = WorldMapManager.GetRegionProvinceId(mTile!.areaID);
        var x = mTile.dataX;
        var y = mTile.dataY;
        return () =>
        {
            Helper.Net.Send(order, province, x, y);
            // Request the details again: they say whether a call is active, and when the next one is possible.
            Helper.worldTileCache.RequestTileDedailInfo(x, y);
        };
    }

    // ---------- cities

    /// <summary>Asks for a truce for the city, unless it had one recently.</summary>
    void OnClickAvoid()
    {
        var wait = (mTileDetailInfo?.lAvoidWarCoolTime ?? 0) - GameTime.GetServerTimestamp;
        if (wait > 0)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("CityAvoidCoolTime", Wording.Work(wait)));
            return;
        }
        var about = At(this);
        about.AddBool(Home is not null);
        Raise(CLICK_AVOID, about);
    }

    City? OwnCity => mBuildInfo is { } city ? Cities?.GetCityByPos(city.ServerX, city.ServerY) : null;
    ExtraCity? Outpost => mBuildInfo is { } city ? Cities?.GetExtraCityByPos(city.ServerX, city.ServerY) : null;
    string CityUID => OwnCity?.strUID ?? Outpost?.CityUID ?? "";
    int CityKind => OwnCity is null ? CityConvertService.ExtraCity : CityConvertService.SubCity;

    /// <summary>When the place is given up for good; 0 if it is kept.</summary>
    long AbandonTime => Held?.mAbandonTime ?? Outpost?.Abandon ?? mTileInfo?.AbandonTime ?? 0;

    /// <summary>
    /// Whether the player can give the place up. Land that they have just won must be kept for a while, and only
    /// officers decide about that of the alliance.
    /// </summary>
    bool MayGiveUp =>
        Held is { } own
            ? own.mDelayedTime <= GameTime.GetServerTimestamp
            : Outpost is not null || Has(EAllianceRight.GUILD_AUZ_DROP_GUILD_GRID);

    void GiveUp(int land, int city) => Raise(Outpost is null ? land : city, At(this));

    /// <summary>
    /// Whether the player's city can move here. It must be a small town that nobody holds, not even a player who is
    /// away and will return. Whole provinces can be closed, or open only to new players of one country.
    /// </summary>
    bool MayMoveHere
    {
        get
        {
            if (
                mBuildInfo
                is not { CityType: CityType.CONF_CITY_TYPE_C_0 or CityType.CONF_CITY_TYPE_C_1, PlayerUID: "" } town
            )
                return false;
            if (RuinsBattleDataService.IsAway || mTileDetailInfo is not { strOwnerName: "" })
                return false;
            if (WorldMapManager.Instance.GetArea(town.ServerX, town.ServerY)?.link != true)
                return false;
            if (Tables.Get<AncientCountrySerializer>() is not { } countries)
                return true;
            var province = countries.GetLandType(WorldMapManager.GetRegionProvinceId(mTile!.areaID), out var land);
            return LandTypes.TakesIn(API.Role.AncientID, land, province?.AncientID ?? []);
        }
    }

    /// <summary>
    /// Whether the player's city can move to this town of the ruins. It must be free, and the ruins open.
    /// </summary>
    bool MayMoveToRuins =>
        mBuildInfo is { PlayerUID: "" } town
        && RuinsHours.TakesIn((int)town.CityType)
        && RuinsBattleDataService.CanStillJoin
        && API.UITools.bRuinsBattle(town.ServerX, town.ServerY);

    void OnClickMoveCity()
    {
        var x = (int)mBuildInfo!.ServerX;
        var y = (int)mBuildInfo.ServerY;
        var isNew = InPeace && WorldMapManager.GetRegionProvinceId(mTile!.areaID) / 1000 != API.Role.BornSuperRegion;
        // A player without a main city keeps their truce when it gets a new place.
        if (API.Role.IsMainCityExist)
            ConfirmEndOfTruce("Redeploy_Tip_MoveCity", Move);
        else
            Move();

        void Move() => Convert?.ImmediatelyMoveCity(x, y, isNew);
    }

    void OnClickCitySOccupationEffect()
    {
        var x = mBuildInfo!.ServerX;
        var y = mBuildInfo.ServerY;
        var gains = AllianceCityTexts.FamousCityBonus(WorldMapManager.GetAreaId(x, y), mBuildInfo.Level);
        // Start several gains on a new line, because they are listed below each other.
        if (gains.Contains('\n'))
            gains = '\n' + gains;
        Convert?.OnShowOccupation(
            mBuildInfo.Name,
            gains,
            API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(x, y))
        );
    }
}
