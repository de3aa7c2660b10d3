/*
 * Checks the rules for buildings on the map: how many are allowed, where they are offered, which
 * castle level they need, and how those of other players are received. ReadRow turns a piece of
 * XML into the configuration row from which the rule objects are built. The last test passes a
 * list of values directly to the service, in the layout of a server message, and reads the result
 * from its dictionary.
 */
using ClientTests.Data;
using ClientTests.Net;
using Common;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Event;
using Ordovan.GameLogic.Scene.World;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.Xml.Serializer;
using Ordovan.Lanuch.XML;
using Xunit;

namespace ClientTests;

public sealed class EstateTests : OnlineTest
{
    /// <summary>
    /// The first two cases differ only in rank. Going from 1 to 5 adds one building, not two,
    /// although ranksPerBuilding is 2, so the gain is not simply rank / 2.
    /// </summary>
    [Theory]
    [InlineData(30, 5, 5)]
    [InlineData(30, 1, 4)]
    [InlineData(9, 4, 2)]
    public void Levels_and_ranks_allow_more_buildings(int level, int rank, int allowed) =>
        Assert.Equal(
            allowed,
            EstateRules.MaxBuildings(basicNumber: 1, levelsPerBuilding: 10, ranksPerBuilding: 2, level, rank)
        );

    [Theory]
    [InlineData("3,4", 5, true)]
    [InlineData("6", 5, false)]
    public void Only_buildings_for_rich_land_are_left_out_on_other_land(string neededLevels, int land, bool isListed)
    {
        var row = ReadRow($"<Row BuildGridType=\"1\" BuildGridLevel=\"{neededLevels}\" />");
        // The type of the tile matches the row, so the level decides. Level 5 is not in "3,4", yet
        // the building is listed, so the levels are no exact match.
        Assert.Equal(isListed, new DPersonalBuildInfo(row).IsOfferedOn(new Tile { resId = 1, resLevel = land }));
    }

    [Fact]
    public void A_building_can_need_another_castle_level_on_contested_land()
    {
        const int province = 7009;
        var level = new DPersonalBuildInfo.LvInfo(
            ReadRow("<Row NeedCastleLevel=\"10\" NeedCastleLevelConfusion=\"8\" />")
        );
        Assert.Equal(10, level.GetNeededCastleLevel(province));
        const int treasureHunt = (int)SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_TRESURE;
        SendToClient(Messages.Custom(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_MODULE_QUERY, $"{treasureHunt}"));
        // The same object now gives 8 instead of 10, so the switch is looked up at each call and
        // not when the row is read.
        Assert.Equal(8, level.GetNeededCastleLevel(province));
    }

    static XMLNode ReadRow(string text) => new XMLParser().Parse(text).GetNode("Row>0")!;

    [Fact]
    public void The_latest_entry_for_another_players_building_counts()
    {
        var service = new PersonalBuildDataService();
        var changed = 0;
        API.Event.Add(EventDefine.OtherBuildings_Received, e => changed = (e as ObjectEvent)?.data?.GetInt(0) ?? 0);
        service.OnReceiveOtherBuildInfo(
            VarStores.Of([
                3,
                .. Building(position: 7, level: 1),
                .. Building(position: 8, level: 1),
                .. Building(position: 7, level: 2),
            ])
        );
        // Three entries give two buildings, as position 7 comes twice and the later entry, with
        // level 2, replaces the earlier. The subtype 65537 is 0x10001, whose lower half is 1.
        Assert.Equal((2, 2, 1), (changed, service.otherPerBuildDataDic.Count, service.otherPerBuildDataDic[7].subType));
        Assert.Equal(("Bert", 2), (service.otherPerBuildDataDic[7].ownerName, service.otherPerBuildDataDic[7].buildLv));

        // A message that announces more buildings than it contains is read to its end.
        service.OnReceiveOtherBuildInfo(VarStores.Of([int.MaxValue, .. Building(position: 9, level: 1)]));
        // Position 9 joins 7 and 8: a message adds to the known buildings and does not replace
        // them all.
        Assert.Equal(3, service.otherPerBuildDataDic.Count);

        // The 18 values have no names in the message, so their order and types must match what the
        // service reads. One too many or too few would shift everything after it, including the
        // next building.
        static object[] Building(int position, int level) =>
            [
                position,
                200, // the kind of building
                new WideText("Estate_Tower"),
                new WideText("Wolves"),
                new WideText("WLF"),
                "P2", // its owner
                new WideText("Bert"),
                level,
                0, // not in use
                0, // its look
                (int)OtherPersonalBuildData.BuildState.finished,
                0L, // when its construction ends
                0L, // when its upgrade ends
                0, // the number of armies that help with the construction
                0L, // when it disappears
                0L, // when its owner has conquered it
                0L, // when its owner loses it
                65537, // its subtype, of which only the lower half is read
            ];
    }
}
