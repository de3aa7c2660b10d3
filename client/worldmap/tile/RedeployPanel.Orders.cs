namespace Ordovan.GameLogic.UI;

// Orders that ask first, or that depend on what stands there.
public sealed partial class RedeployPanel
{
    static CityConvertService? Convert => API.DataService.Running<CityConvertService>();
    static CityInfoService? Cities => API.DataService.Running<CityInfoService>();

    // ---------- armies

    VarStore To(MarchType purpose)
    {
        var (x, y) = mBuildInfo is { } city ? ((int)city.ServerX, (int)city.ServerY) : (mTile!.dataX, mTile.dataY);
        // Whoever sweeps round a place meets one army, whoever was beaten before.
        var armies = purpose is MarchType.PURPOSE_TYPE_SWEEP or MarchType.PURPOSE_TYPE_AUTO_SAODANG ? 1 : mTileDetailInfo?.nGuardLeaveCount ?? 0;
        return VarStores.Of((int)purpose, false, true, x, y, (View?.Soldiers ?? 0) * armies, mTileDetailInfo?.nDefendersLevel ?? 0);
    }

    /// <summary>A watch lies in the middle of its part of the sea; along a coast, whose land has no such middle, where the player has tapped.</summary>
    VarStore ToSea => WorldMapManager.Instance.GetArea(mTile!.dataX, mTile.dataY) is { layer: LayerSetting.TypeEnum.DepthSea, center: var middle }
        ? VarStores.Of((int)MarchType.PURPOSE_TYPE_SEA_DEFEND, false, true, middle.x, middle.y) : To(MarchType.PURPOSE_TYPE_SEA_DEFEND);

    /// <summary>Who is spared after a defeat loses that when he attacks what somebody holds, be it a city or a field.</summary>
    void OnClickChuZheng(MarchType purpose) => InSpiteOfPeace(() => SendTo(purpose));

    void SendTo(MarchType purpose) => DispatchEvent(new BubbleEvent(CLICK_CHUZHEN, To(purpose)));

    /// <summary>The stratagem opens the way to a city, but does not end its truce.</summary>
    void OnClickStorm()
    {
        if (mTileDetailInfo?.lAvoidWarTime > GameTime.GetServerTimestamp) API.CommonUI.ShowSystemText(API.Text.GetSysString("UIRedeploy47"));
        else OnClickChuZheng(MarchType.PURPOSE_TYPE_STORM);
    }

    void InSpiteOfPeace(Action march)
    {
        var (lord, alliance) = mBuildInfo is { } city ? (city.PlayerUID, city.AllianceName)
            : (mTileDetailInfo?.strOwnerName ?? "", mTileInfo?.AllianceName ?? "");
        if (lord.Length + alliance.Length == 0) march();
        else GiveUpTruce(lord.Length == 0 ? "Redeploy_Tip_ChuZhengNoPlayer" : "Redeploy_Tip_ChuZheng", march);
    }

    /// <summary>Whoever is spared after a defeat is asked first.</summary>
    static void GiveUpTruce(string question, Action act)
    {
        if (API.Role.OccupyProtectTime <= GameTime.GetServerTimestamp) act();
        else API.CommonUI.ShowMsgBox(API.Text.GetUIString(question), MessageBoxType.OK_CANCEL, _ => act());
    }

    /// <summary>The alliance is called here now.</summary>
    bool Rallies => mTileDetailInfo?.lAllianceMarshall > GameTime.GetServerTimestamp;

    /// <summary>Calls the whole alliance to the province, unless it has called lately.</summary>
    void OnClickAllianceMarshall()
    {
        const int withCancel = 1;
        var wait = (mTileDetailInfo?.lAllianceMarshallCoolTime ?? 0) - GameTime.GetServerTimestamp;
        var send = Rally(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY);
        if (wait > 0) API.CommonUI.ShowSystemText(API.Text.GetSysString("AllianceAssemblyCool", Wording.Work(wait)));
        else API.UIService.Open<CommonTpsPanelService>(VarStores.Of("AllianceAssemblyTitle",
            API.Text.GetUIString("AllianceAssemblyDesc", Hours("RallyHours"), Hours("RallyPauseHours")),
            withCancel, (MessageDialog.MsgOkCallBack)(_ => send())));

        static string Hours(string setting) => Wording.Span(Tolerant.Int(API.Text.GetGameConfigString(setting)) * 3600L);
    }

    void OnClickCancelAllianceMarshall()
    {
        var send = Rally(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY);
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("UIAlliance_EndRally"), MessageBoxType.OK_CANCEL, _ => send());
    }

    Action Rally(AllianceOrders order)
    {
        var (province, x, y) = (WorldMapManager.GetRegionProvinceId(mTile!.areaID), mTile.dataX, mTile.dataY);
        return () =>
        {
            Helper.Net.Send(order, province, x, y);
            // The card learns whether one is called, and when the next one can be.
            Helper.worldTileCache.RequestTileDedailInfo(x, y);
        };
    }

    // ---------- cities

    /// <summary>Asks for peace, unless the city has had some lately.</summary>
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
        DispatchEvent(new BubbleEvent(CLICK_AVOID, about));
    }

    City? OwnCity => mBuildInfo is { } city ? Cities?.GetCityByPos(city.ServerX, city.ServerY) : null;
    ExtraCity? Outpost => mBuildInfo is { } city ? Cities?.GetExtraCityByPos(city.ServerX, city.ServerY) : null;
    string CityUID => OwnCity?.strUID ?? Outpost?.CityUID ?? "";
    int CityKind => OwnCity is null ? CityConvertService.ExtraCity : CityConvertService.SubCity;

    /// <summary>When the place is given up for good; 0 while it is kept.</summary>
    long AbandonTime => Held?.mAbandonTime ?? Outpost?.Abandon ?? mTileInfo?.AbandonTime ?? 0;

    /// <summary>What is his own, unless he has just won it; of what the alliance holds together its officers decide.</summary>
    bool MayGiveUp => Held is { } own ? own.mDelayedTime <= GameTime.GetServerTimestamp
        : Outpost is not null || Has(RolePropertyManager.EAllianceRight.GUILD_AUZ_DROP_GUILD_GRID);

    void GiveUp(int land, int city) => DispatchEvent(new BubbleEvent(Outpost is null ? land : city, At(this)));

    /// <summary>Only to small towns that nobody holds or comes back to. Whole provinces may be closed, or open to newcomers of one country.</summary>
    bool MayMoveHere
    {
        get
        {
            if (mBuildInfo is not { CityType: CityType.CONF_CITY_TYPE_C_0 or CityType.CONF_CITY_TYPE_C_1, PlayerUID: "" } town) return false;
            if (RuinsBattleDataService.IsAway || mTileDetailInfo is not { strOwnerName: "" }) return false;
            if (WorldMapManager.Instance.GetArea(town.ServerX, town.ServerY)?.link != true) return false;
            if (API.Serial.GetXmlSerializer<AncientCountrySerializer>() is not { } countries) return true;
            var province = countries.GetLandType(WorldMapManager.GetRegionProvinceId(mTile!.areaID), out var land);
            return LandTypes.TakesIn(API.Role.AncientID, land, province?.AncientID ?? []);
        }
    }

    /// <summary>To an empty town of the ruins, while they are open.</summary>
    bool MayMoveToRuins => mBuildInfo is { PlayerUID: "" } town && RuinsHours.TakesIn((int)town.CityType) && RuinsBattleDataService.TakesIn
        && API.UITools.bRuinsBattle(town.ServerX, town.ServerY);

    void OnClickMoveCity()
    {
        var (x, y) = ((int)mBuildInfo!.ServerX, (int)mBuildInfo.ServerY);
        var isNew = InPeace && WorldMapManager.GetRegionProvinceId(mTile!.areaID) / 1000 != API.Role.BornSuperRegion;
        // Who has lost his place keeps his truce when he finds another.
        if (API.Role.IsMainCityExist) GiveUpTruce("Redeploy_Tip_MoveCity", Move);
        else Move();

        void Move() => Convert?.ImmediatelyMoveCity(x, y, isNew);
    }

    void OnClickCitySOccupationEffect()
    {
        var (x, y) = (mBuildInfo!.ServerX, mBuildInfo.ServerY);
        var gains = AllianceCityTexts.FamousCityBonus(WorldMapManager.GetAreaId(x, y), mBuildInfo.Level);
        // Several stand below each other.
        if (gains.Contains('\n')) gains = '\n' + gains;
        Convert?.OnShowOccupation(mBuildInfo.Name, gains, API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(x, y)));
    }
}
