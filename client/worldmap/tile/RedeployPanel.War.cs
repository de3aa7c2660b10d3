namespace Ordovan.GameLogic.UI;

// What a war makes possible at a city of others, and how an outpost passes to another member of the alliance. The
// server is asked about each city that the player clicks.
public sealed partial class RedeployPanel
{
    CatapultState? catapult;
    ReleaseChoice? outpost;

    /// <summary>The city that the server was asked about last. A city can become known later than its tile.</summary>
    uint? asked;

    public void RequestWarInfo()
    {
        catapult = null;
        outpost = null;
        asked = mBuildInfo?.Coord;
        if (mBuildInfo is not { } city || Alliance.Length == 0 || city.AllianceName.Length == 0)
            return;
        var x = (int)city.ServerX;
        var y = (int)city.ServerY;
        var isFamous = city.CityType == CityType.CONF_CITY_TYPE_S;
        if (!IsOurs(city.AllianceName) || city.DeclareType == WorldBuildInfo.DeclareTypeEnum.IsDeclaring)
            Stratagems?.AskStratagemState(x, y);
        if (!IsOurs(city.AllianceName))
        {
            if (isFamous || !Has(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD))
                return;
            Helper.Net.Send(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CATAPULT_INFO, x, y);
        }
        else if (!isFamous && Has(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP))
            Helper.Net.Send(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_QUERY, x, y);
    }

    /// <summary>
    /// Updates the window when the stratagems at the city have arrived. The card can grow, and a direct attack can
    /// become possible.
    /// </summary>
    public void OnStratagems()
    {
        var card = mCard.Size.Y;
        ShowTips();
        ShowCommands();
        if (mCard.Size.Y > card)
            place.SetOnSettled(MoveIntoView);
    }

    // ---------- catapults

    public void OnCatapult(CatapultState state)
    {
        // Ignore the answer if the player looks at another city by now.
        if (mBuildInfo is not { } city || (state.X, state.Y) != ((int)city.ServerX, (int)city.ServerY))
            return;
        catapult = state;
        ShowCommands();
    }

    /// <summary>
    /// Updates the number of the alliance's orders, which members can earn and spend while the player looks at a city.
    /// </summary>
    public void OnOrders(int orders)
    {
        if (catapult is not null)
            catapult = catapult with { Orders = orders };
        if (outpost is not null)
            outpost = outpost with { Orders = orders };
    }

    bool MayThrow =>
        catapult
            is {
                Result: not (
                    ThrowToneErrCode.CATE_NOT_GUILD
                    or ThrowToneErrCode.CATE_POWER_NOTFILL
                    or ThrowToneErrCode.CATE_NOTCAN_SELF
                )
            };

    void OnClickThrowTone()
    {
        if (catapult is null)
            return;
        // The window itself shows that the alliance has too few orders, or that the catapult is being loaded.
        if (
            catapult.Result
            is not (
                ThrowToneErrCode.CATE_SUCCEED
                or ThrowToneErrCode.CATE_GUILDORDER_NOTFILL
                or ThrowToneErrCode.CATE_CAT_CD
            )
        )
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("ThrowToneErr_" + catapult.Result));
            return;
        }
        var damage = mTileDetailInfo is { nBuildTotalValue: > 0 } walls
            ? Catapults.Broken(catapult.Damage, walls.nBuildCurValue)
            : catapult.Damage;
        API.UIService.Open<ThrowToneTipsPanelSvr>(catapult with { Damage = damage });
    }

    // ---------- outposts

    public void OnLeft(ReleaseChoice decision)
    {
        if (mBuildInfo is not { } city || (decision.X, decision.Y) != ((int)city.ServerX, (int)city.ServerY))
            return;
        outpost = decision;
        ShowCommands();
    }

    bool MayLeave(CityDeclareEnum choice) => outpost?.Choice == choice;

    void ConfirmLeaving(CityDeclareEnum choice)
    {
        if (outpost is null)
            return;
        var province = WorldMapManager.GetRegionProvinceId(WorldMapManager.GetAreaId(outpost.X, outpost.Y));
        if (
            choice == CityDeclareEnum.OK
            && API.GameFunc.GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT)
            && Tables.Get<DAncientCInfoSer>()?.GetData(province)?.isCore == 1
        )
            API.CommonUI.ShowSystemText(API.Text.GetSysString("system_cant_declare_ancient_core_city"));
        else
            API.UIService.Open<CityDeclarePanelSvr>(outpost with { Choice = choice });
    }
}
