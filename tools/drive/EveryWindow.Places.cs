/*
 * Pairs the windows about alliances, forts, marches and sea trade with the arguments that open
 * them. Many arguments point at things that PrepareWorld places on the server, by the same
 * constants for distances, harbours and trades, so a change on one side needs the same change on
 * the other. FamousCity and CountOrders are set while the alliances are founded, which must
 * therefore come before these windows are opened. Other arguments are made up on the spot and have
 * no counterpart in the world.
 */
using Common;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.Tools;
using Ordovan.GameLogic.UI;

namespace Drive;

// The windows about alliances, and about places on the map.
public static partial class EveryWindow
{
    /// <summary>
    /// Entries with new call UIService.Open with a service type themselves, while those with Of
    /// leave the opening to the shared helper. PersonalBuildUPanel asks for the tile 9 and 2 from
    /// home with the same city type as the estate that AddLand puts there. WarFortSelPanel and
    /// WarWarnSelPanel use the distances of BuildBorderForts. CityDeclarePanel and
    /// TrhowToneTipsPanel show a made-up place, 1200 and 1300, but ask the server for the
    /// alliance's orders at the moment they open. BourseRepayPanel finds its trade by the
    /// UnpaidTrade ID that SendShips stores.
    /// </summary>
    static IReadOnlyList<Window> OfAlliancesAndPlaces { get; } =
    [
        Of("FamousCityUpgradePanel", static () =>
            new WorldBuildInfo(
                PackedTile.Pack(FamousCity.X, FamousCity.Y),
                CityType.CONF_CITY_TYPE_S,
                "CityHead1#CityTail1",
                API.Role.GuildName,
                "OWL",
                level: 6,
                playerUID: ""
            )
        ),
        new("AllianceCityPanel", static () =>
        {
            // Two windows are opened for one entry: first the alliance's panel, with an empty
            // AllianceInfo in a store, then its city panel. Open afterwards calls Back until that
            // returns false, so neither should stay behind for the next entry.
            API.UIService.Open<AlliancePanelService>(VarStores.Of(new AllianceInfo()));
            // The entry bears the name of this second window, so this is the one that Open waits
            // for.
            API.UIService.Open<AllianceCityPanelService>();
        }),
        Of("CreatAlliancePanel"),
        Of("AllianceDonateBoxPanel"),
        Of("AllianceAuthor"),
        Of("AllianceLogPanel"),
        Of("AllianceDiplomacyPanel"),
        Of("AlliancePanel", static () => new AllianceInfo()),
        Of("AllianceMember"),
        Of("AllianceSetting", static () => new AllianceInfo { PlayerApplyLv = 5 }),
        Of("AllianceGroup", static () => new AllianceGroupService.Arguments(Group: "", "All")),
        Of("AllianceAssign", static () => new AllianceAssignService.Arguments(API.Role.Name)),
        Of("AllianceManager", static () =>
            new AllianceManagerService.Arguments(new MemberInfo { Name = API.Role.Name }, IsInGroup: false)
        ),
        Of("OtherAlliancePanel", static () => new OtherAlliance { Name = NeighbourAlliance }),
        Of("CityPanle"),
        Of("ReSelectRegionPanel"),
        Of("BuyPassRightPanel", static () =>
            new BuyPassRightPanelService.Arguments(
                (int)WorldMapManager.GetAreaId(API.Role.MainCityPos.x, API.Role.MainCityPos.y)
            )
        ),
        Of("CityStatePanel", static () =>
            new CityStatePanelService.Arguments(API.Role.MainCityPos.x, API.Role.MainCityPos.y, PlaceKind.OwnMainCity)
        ),
        new("PersonalBuildPanel", static () => API.UIService.Open<PersonalBuildPanelSvr>(NearHome(9, 0))),
        new("PersonalBuildUPanel", static () =>
            API.UIService.Open<PersonalBuildUPanelSvr>(
                new PersonalBuildUPanelSvr.Arguments(NearHome(9, 2), CityType.CONF_CITY_TYPE_PERSONAL_WARNNING)
            )
        ),
        new("AllianceFortMain", static () => API.UIService.Open<AllianceFortMainPanelService>(Fort)),
        new("AllianceBuildLogPanel", static () => API.UIService.Open<AllianceBuildLogPanelService>(Fort)),
        new("AllianceBuildPanel", static () => API.UIService.Open<AllianceBuildPanelService>(API.Role.MainCityPos)),
        new("AllianceBuildUPanel", static () =>
            API.UIService.Open<AllianceBuildUPanelSvr>(
                new AllianceBuildUPanelSvr.Arguments(Fort, CityType.CONF_CITY_TYPE_FORT)
            )
        ),
        new("FortUpgradePanel", static () =>
            API.UIService.Open<FortUpgradePanelService>(new FortUpgradePanelService.Arguments(Fort, "Owls' rest"))
        ),
        new("ChooseFortPanel", static () =>
            API.UIService.Open<ChooseFortPanelService>(
                new ChooseFortPanelService.Arguments(Target, MarchType.PURPOSE_TYPE_FIGHT, "Ashmere")
            )
        ),
        new("ChooseFortSurePanel", static () =>
            API.UIService.Open<ChooseFortSurePanelService>(
                new ChooseFortSurePanelService.Arguments(
                    new FortItemCellData(
                        "Owls' rest",
                        Fort,
                        CityUID: "",
                        mUseableTroopsCount: 1,
                        mTroopsPhy: 100,
                        mTroopsCountLimit: 1,
                        mTroopsCountMax: 10,
                        mTroopsSpeed: 60
                    )
                    {
                        DesPos = Target,
                        marchType = MarchType.PURPOSE_TYPE_FIGHT,
                    },
                    "Ashmere"
                )
            )
        ),
        new("ConfirmConscriptPanel", static () => API.UIService.Open<ConfirmConscriptPanelService>(Fort)),
        new("AllianceFortEntrancePanel", static () => API.UIService.Open<AllianceFortEntrancePanelService>(Fort)),
        Of("WarFortSelPanel", static () => NearHome(WarFortDistance, 0)),
        Of("WarWarnSelPanel", static () => NearHome(BeaconDistance, 0)),
        Of("CityDeclarePanel", static () => new ReleaseChoice
            {
                X = 1200,
                Y = 1300,
                Choice = ReleaseOption.Release,
                Price = 2,
                Orders = CountOrders(),
            }),
        new("TrhowToneTipsPanel", static () => API.UIService.Open<ThrowToneTipsPanelSvr>(
                new CatapultState
                {
                    Result = ThrowToneErrCode.CATE_SUCCEED,
                    LoadedAt = 0,
                    Orders = CountOrders(),
                    Level = 2,
                    X = 1200,
                    Y = 1300,
                    Damage = 400,
                }
            )),
        Of("AllianceBattlePanel"),
        Of("StratagemPanel"),
        Of("DeclaWarPanel", static () =>
            new DeclaWarPanelService.Arguments(
                NeighbourAlliance,
                "Ashmere",
                API.Role.MainCityPos.x,
                API.Role.MainCityPos.y
            )
        ),
        Of("AllianceWarPanel", static () =>
        {
            // Searches the army positions that the client has received, not the server's world.
            // The fight comes from FightForField, and Open asks for the whole map view again
            // before it opens the windows, so that the client hears of it.
            var fights = FightNotices.FindAll(API.DataService.Running<ArmyPosRecordService>()!.ArmyDatas);
            // Takes the army and the place from the same notice, so that they belong together.
            // Without any fight in the client's records, the index fails here and the window is
            // not opened.
            return new AllianceWarPanelService.Arguments(fights[0].armyInfo.strUID, fights[0].nDataX, fights[0].nDataY);
        }),
        Of("WorldTreasurePanel", static () =>
            new WorldTreasurePanelService.Arguments(
                API.Role.MainCityPos.x + 5,
                API.Role.MainCityPos.y + 5,
                Kind: (int)ResType.RESOURCE_TYPE_ROBBERS,
                Level: 2
            )
        ),
        Of("WildBuildPanel", static () =>
        {
            // Kept in a variable, because both coordinates go into the packed tile below.
            var place = NearHome(9, 7);
            // Describes a wild building by hand instead of looking one up on the map, so the
            // window can be shown whatever stands on that tile.
            return new WorldBuildInfo(
                PackedTile.Pack(place.x, place.y),
                CityType.CONF_CITY_TYPE_WILD_BUILDING_HSHYD,
                nativeBuildName: "",
                alliance: "",
                allianceShort: "",
                level: 1,
                playerUID: ""
            );
        }),
        Of("BigTreasurePanel", static () =>
            new BigTreasurePanelService.Arguments(
                API.Role.MainCityPos.x + 8,
                API.Role.MainCityPos.y + 5,
                Id: 1,
                Type: 1
            )
        ),
        Of("SeaborneTradePanel"),
        Of("BoursePanel", static () => HarbourWithOrders),
        Of("TradeExchangePanel", static () => HarbourWithOrders),
        Of("EquipLotteryPanel", static () => HarbourWithShip),
        Of("BourseRepayPanel", static () => new BourseRepayPanelService.Arguments(UnpaidTrade)),
        Of("UpgradeCityPanel", static () => new UpgradeCityPanelService.Arguments(API.Role.MainCityUID)),
        Of("RenameCityPanel", static () => new RenameCityPanelService.Arguments(API.Role.MainCityUID)),
    ];

    /// <summary>Distance of the alliance's fort from the main city, in tiles.</summary>
    const int FortDistance = -8;

    /// <summary>
    /// Must name the tile on which BuildFort puts the fort: FortDistance along x, in the row of the
    /// main city. With the city at x = 500, the fort is at 492, and Target, 20 tiles further, at
    /// 512.
    /// </summary>
    static IntVector2 Fort => NearHome(FortDistance, 0);

    /// <summary>The place that armies from the fort are to attack.</summary>
    static IntVector2 Target => new(Fort.x + 20, Fort.y);
}
