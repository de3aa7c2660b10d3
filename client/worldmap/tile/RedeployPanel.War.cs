namespace Ordovan.GameLogic.UI;

// What a war makes possible at a city of others, and how an outpost passes to another member of the alliance. The
// server is asked about each city that the player clicks.
public sealed partial class RedeployPanel
{
    const int Sub = 2;
    const int First = 3;

    (ThrowToneErrCode Verdict, long Loaded, int Orders, int Level, int Harm)? catapult;
    (CityDeclareEnum Choice, int Price, int Orders)? outpost;

    /// <summary>The city that the server was asked about last. A city can become known later than its tile.</summary>
    uint? asked;

    public void RequestWarInfo()
    {
        (catapult, outpost, asked) = (null, null, mBuildInfo?.Coord);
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

    public void OnCatapult(VarStore args)
    {
        // Ignore the answer if the player looks at another city by now.
        if (
            mBuildInfo is not { } city
            || (args.GetInt(First + 3), args.GetInt(First + 4)) != ((int)city.ServerX, (int)city.ServerY)
        )
            return;
        var level = args.GetInt(First + 2);
        // Prefer the damage that the server sends, because stratagems change the value from the table.
        var harm =
            args.GetCount() > First + 5
                ? args.GetInt(First + 5)
                : Tables.Get<DCatapultSer>()?.GetInfo(level)?.Harm ?? 0;
        catapult = ((ThrowToneErrCode)args.GetInt(Sub), args.GetInt64(First), args.GetInt(First + 1), level, harm);
        ShowCommands();
    }

    /// <summary>
    /// Updates the number of the alliance's orders, which members can earn and spend while the player looks at a city.
    /// </summary>
    public void OnOrders(int orders)
    {
        if (catapult is { } loaded)
            catapult = loaded with { Orders = orders };
        if (outpost is { } left)
            outpost = left with { Orders = orders };
    }

    bool MayThrow =>
        catapult
            is {
                Verdict: not (
                    ThrowToneErrCode.CATE_NOT_GUILD
                    or ThrowToneErrCode.CATE_POWER_NOTFILL
                    or ThrowToneErrCode.CATE_NOTCAN_SELF
                )
            };

    void OnClickThrowTone()
    {
        if (catapult is not var (verdict, loaded, orders, level, harm) || mBuildInfo is not { } city)
            return;
        if (
            verdict
            is not (
                ThrowToneErrCode.CATE_SUCCEED
                or ThrowToneErrCode.CATE_GUILDORDER_NOTFILL
                or ThrowToneErrCode.CATE_CAT_CD
            )
        )
            API.CommonUI.ShowSystemText(API.Text.GetSysString("ThrowToneErr_" + verdict));
        else
        {
            if (mTileDetailInfo is { nBuildTotalValue: > 0 } walls)
                harm = Catapults.Broken(harm, walls.nBuildCurValue);
            API.UIService.Open<ThrowToneTipsPanelSvr>(
                VarStores.Of(
                    (int)city.ServerX,
                    (int)city.ServerY,
                    orders,
                    Math.Max(0, loaded - GameTime.GetServerTimestamp),
                    harm,
                    level
                )
            );
        }
    }

    // ---------- outposts

    public void OnLeft(VarStore args)
    {
        if (
            mBuildInfo is not { } city
            || (args.GetInt(First), args.GetInt(First + 1)) != ((int)city.ServerX, (int)city.ServerY)
        )
            return;
        outpost = ((CityDeclareEnum)args.GetInt(First + 2), args.GetInt(First + 4), args.GetInt(First + 5));
        ShowCommands();
    }

    bool MayLeave(CityDeclareEnum choice) => outpost?.Choice == choice;

    void ConfirmLeaving(CityDeclareEnum choice)
    {
        if (outpost is not var (_, price, orders) || mBuildInfo is not { } city)
            return;
        var province = WorldMapManager.GetRegionProvinceId(
            WorldMapManager.GetAreaId((int)city.ServerX, (int)city.ServerY)
        );
        if (
            choice == CityDeclareEnum.OK
            && API.GameFunc.GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT)
            && Tables.Get<DAncientCInfoSer>()?.GetData(province)?.isCore == 1
        )
            API.CommonUI.ShowSystemText(API.Text.GetSysString("system_cant_declare_ancient_core_city"));
        else
            API.UIService.Open<CityDeclarePanelSvr>(
                VarStores.Of((int)choice, (int)city.ServerX, (int)city.ServerY, price, orders)
            );
    }
}
