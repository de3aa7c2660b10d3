/*
 * Sends server messages through a real socket and checks the data that features see afterwards.
 * SendToClient returns only when the client has handled every byte, so a test can assert right
 * after it. Callbacks write to heard, and Heard returns and empties that list, so each assertion
 * covers just the events since the last one. The tests of cities first ask for the city "C1" and
 * then send a recorded message with it, which ChangeCity and ChangeQueue go on to modify.
 */
using ClientTests.Net;
using Common;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.Tools;
using Xunit;
using static ClientTests.Net.Listener;
using static ClientTests.Net.Messages;

namespace ClientTests.Data;

/// <summary>Tests of the data that features read: typed rows and items, cities, and the player's properties.</summary>
public sealed class DataTests : OnlineTest
{
    readonly List<string> heard = [];

    /// <summary>
    /// Reading also clears, so a second call without new events returns an empty text.
    /// </summary>
    string Heard()
    {
        var all = string.Join("; ", heard);
        heard.Clear();
        return all;
    }

    [Fact]
    public void A_typed_record_follows_the_server_and_keeps_its_order()
    {
        SendToClient(AddCities(start: 0, "A", "C"));
        var cities = new CityRecord();
        cities.RegistCallback((mode, record, city, row) => heard.Add($"{mode} {city?.strUID} {row}"));
        // The rows came before the record existed. QueryData fetches them, returns their number
        // and reports each as an ADD.
        Assert.Equal(2, cities.QueryData());
        // B is inserted at row 1 and moves C from row 1 to row 2, which is why the change of row 2
        // is reported for C.
        SendToClient(AddCities(start: 1, "B"), SetX((2, 77)));
        Assert.Equal("ADD A 0; ADD C 1; ADD B 1; UPDATE C 2", Heard());
        Assert.Equal(["A 10", "B 10", "C 77"], cities.Data.Select(city => $"{city.strUID} {city.nPosX}"));

        SendToClient(
            Messages.Cities(GlobalServerMsg.SERVER_RECORD_DELROW, to => to.WriteInt16(0)),
            Messages.Cities(GlobalServerMsg.SERVER_RECORD_CLEAR, _ => { })
        );
        // A removed row is still passed to the callback with its old content. CLEAR has no city
        // and the row -1, hence the two spaces.
        Assert.Equal("REMOVE A 0; CLEAR  -1", Heard());
        // After this the record must no longer react to the server, so the row D is not heard.
        cities.Destory();
        SendToClient(AddCities(start: 0, "D"));
        Assert.Empty(heard);
    }

    /// <summary>The number of a view. Each slot of it holds an object that can have tables of its own.</summary>
    const int View = 40;

    const int Slot = 3;

    sealed class Towns(int slot) : ViewObjRecord<City>(View, slot, "city_rec");

    [Fact]
    public void An_object_in_a_reused_slot_does_not_inherit_the_old_records()
    {
        const int capacity = 10;
        const int properties = 0;
        var newView = Message(GlobalServerMsg.SERVER_CREATE_VIEW, static to =>
        {
            to.WriteInt16(View);
            to.WriteInt16(capacity);
            to.WriteInt16(properties);
        });
        var newObject = Message(GlobalServerMsg.SERVER_VIEW_ADD, static to =>
        {
            to.WriteInt16(View);
            to.WriteInt16(Slot);
            to.WriteInt16(properties);
        });
        SendToClient(newView, newObject);
        // The object has no rows yet. The row that follows has to reach this record through its
        // view and slot.
        var towns = new Towns(Slot);
        SendToClient(
            Messages.Cities(
                GlobalServerMsg.SERVER_RECORD_ADDROW,
                static to =>
                {
                    to.WriteInt16(0); // the first new row
                    to.WriteInt16(1); // the number of new rows
                    Messages.City(to, x: 10, "A");
                },
                OwnerKind.ViewItem,
                new(View, Slot)
            )
        );
        Assert.Single(towns.Data);
        // The slot is filled again without any message that removes the first object, so adding an
        // object must itself drop the old tables.
        SendToClient(newObject);
        Assert.Empty(towns.Data);
    }

    [Fact]
    public void A_city_and_its_tables_follow_the_server()
    {
        VirtualCityObject? city = null;
        Expect("not my city");
        // Two callers wait for the same city. The exception of the first is logged and must not
        // keep the second from getting the object, or city would stay null.
        API.Recived.CreateVirtualObject("C1", (_, _) => throw new InvalidOperationException("not my city"));
        API.Recived.CreateVirtualObject("C1", (_, seen) => city = (VirtualCityObject)seen!);
        SendToClient(Golden.Message("city object"));
        Assert.Equal("0", Queue());

        // The queue starts with one slot, and two AddRow messages leave two slots, not three.
        SendToClient(
            ChangeQueue(TableSync.AddRow, 1, 7),
            ChangeQueue(TableSync.AddRow, 0, 8),
            ChangeQueue(TableSync.ChangeCell, 0, 9)
        );
        Assert.Equal("9 7", Queue());
        // The slot with 9 goes and the one with 7 stays, so the number sent here is not the
        // mBlankID of the slot to remove.
        SendToClient(ChangeQueue(TableSync.RemoveRow, 7));
        Assert.Equal("7", Queue());
        SendToClient(ChangeQueue(TableSync.Clear), ChangeCity(CitySyncAnswers.Property, "MarketRefresh", 55));
        Assert.Equal(("", 55), (Queue(), city!.MarketFreshCount));

        // Everything is sent again, but the second table announces more rows than it contains.
        const int wrongRowCount = 2_000_000_000;
        const int properties = 0;
        // Each table has its name, the numbers of its rows and columns, and then its cells.
        object[] queue = ["BuildingQueueRec", 1, 1, 4];
        // One cell is there, while 2,000,000,000 rows of two columns would need 4,000,000,000,
        // more than an int can hold.
        object[] market = ["MarketRec", wrongRowCount, 2, 1];
        SendToClient(ChangeCity(CitySyncAnswers.Renewed, [FollowedObjects.City, properties, 2, .. queue, .. market]));
        // The table before the wrong one is kept with its single cell 4. The wrong one is dropped
        // as a whole, so its record is null.
        Assert.Equal("4", Queue());
        Assert.Null(city.GetMarketGoodRecord);

        // Looks the record up again on each call and lists its slots in row order. It needs city
        // to be set, and gives an empty text if there are no rows.
        string Queue() => string.Join(" ", city!.GetInnerCityBuildQueueRecord!.Data.Select(slot => slot.mBlankID));
    }

    [Fact]
    public void Soldiers_in_training_count_even_if_the_city_lacks_their_camp()
    {
        API.Recived.CreateVirtualObject("C1", static (_, _) => { });
        const int properties = 0;
        // The name of the table, the numbers of its rows and columns, and then its cells.
        object[] training = ["BuildingRecruitRec", 1, 5, (int)BuildType.BUILD_TYPE_REDIF_CAVALRY, 30, 10, 20, 20];
        SendToClient(Golden.Message("city object"));
        SendToClient(ChangeCity(CitySyncAnswers.Renewed, [FollowedObjects.City, properties, 1, .. training]));
        // The 30 is the second cell of the training row. It is counted while HasCamp is false, so
        // code that reads RedifNum can't take a camp for granted.
        var cavalry = new RedifInfo("C1", name: "", eCitySort.MainCity, posx: 0, posy: 0).Cavalry;
        Assert.Equal((30, false), (cavalry.RedifNum, cavalry.HasCamp));
    }

    [Fact]
    public void A_city_that_arrives_late_after_a_reconnect_is_accepted()
    {
        const float secondsUntilTimeout = 3;
        API.DataService.Open<MainCityDataService>();
        var cities = API.DataService.Running<MainCityDataService>()!;
        cities.SetCityUID("C1", hasArrived => heard.Add($"first {hasArrived}"));
        API.Recived.Reset();
        // The loading clouds are still closed. The first callback opens them, so it must be called even after a second
        // request.
        cities.ReloadCity("C1", hasArrived => heard.Add($"again {hasArrived}"));
        SendToClient(Golden.Message("city object"));
        // The second request came while the first was still waiting, and its callback is not
        // called.
        Assert.Equal("first True", Heard());

        API.Recived.Reset();
        cities.ReloadCity("C1", hasArrived => heard.Add($"again {hasArrived}"));
        // Ten steps of 0.6 seconds make 6 seconds, twice the timeout.
        Steps(10, secondsUntilTimeout / 5);
        Assert.Equal("again False", Heard());
        SendToClient(Golden.Message("city object"));
        // The timeout reports False but does not end the wait: the same callback is called again
        // when the city arrives.
        Assert.Equal("again True", Heard());
        Assert.Same(API.Recived.FindVirtualObject("C1"), cities.GetVirtualCityObject());
    }

    [Fact]
    public void The_server_switches_functions_off_and_modules_on()
    {
        SendToClient(
            Custom(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_STATE, "3:0,15:1,7:2,6:1:1,:1,22:1"),
            Custom(ServerMsgDefine.SERVER_CUSTOMMSG_SWITCH_MODULE_QUERY, "2,7")
        );
        // Function 15 is on with the value 1, while 3 with 0 and 7 with 2 are off. 22 counts as
        // off in spite of its 1. The malformed entries "6:1:1" and ":1" switch nothing off and
        // don't stop the entry after them from being read.
        Assert.Equal(
            [3, 7, 22],
            Enumerable.Range(1, 47).Where(id => !API.GameFunc.GetGameFuncSate((SWITCH_FUNCTION)id))
        );
        Assert.Equal(
            [2, 7],
            Enumerable.Range(0, 101).Where(id => API.GameFunc.GetUpdateModuleGameFuncSate((SWITCH_UPDATA_MODULE)id))
        );
        API.GameFunc.Reset();
        Assert.True(
            API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_BUILD_LEVELUP)
                && !API.GameFunc.IsHaveNewTreasureModeWithOrdovan()
        );
    }

    /// <summary>
    /// The kind of change and the city come first, then what that kind needs.
    /// ChangeQueue(TableSync.AddRow, 1, 7) thus sends Table, "C1", "BuildingQueueRec", AddRow, 1,
    /// 7.
    /// </summary>
    static byte[] ChangeCity(CitySyncAnswers change, params object[] values) =>
        Custom(ServerMsgDefine.SERVER_CUSTOMMSG_CITY_SYN, [(int)change, "C1", .. values]);

    static byte[] ChangeQueue(TableSync change, params object[] values) =>
        ChangeCity(CitySyncAnswers.Table, ["BuildingQueueRec", (int)change, .. values]);

    /// <param name="bits">The <see cref="ArmyStatusBits"/> that the server has sent.</param>
    /// <param name="wounded">The seconds until the wounds have healed.</param>
    /// <param name="tired">The seconds until the army is rested.</param>
    [Theory]
    [InlineData(0, 100, 100, ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_NULL)]
    [InlineData(ArmyStatusBits.Tired, 100, 100, ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_TIRED)]
    [InlineData(ArmyStatusBits.Tired, 100, -1, ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_NULL)]
    [InlineData(ArmyStatusBits.Tired | ArmyStatusBits.Wounded, 100, 200, ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_TIRED)]
    [InlineData(ArmyStatusBits.Tired | ArmyStatusBits.Wounded, 200, 100, ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_HURT)]
    [InlineData(ArmyStatusBits.Tired | ArmyStatusBits.Wounded, -1, 100, ARMY_STATIC_STATUS.ARMY_STATIC_STATUS_TIRED)]
    public void An_army_recovers_by_itself(int bits, long wounded, long tired, ARMY_STATIC_STATUS shown)
    {
        var army = new ArmyInfo();
        var now = GameTime.GetServerTimestamp;
        // A status shows only if its bit is set and its end lies ahead. If both qualify, the later
        // end wins: wounds for 100 seconds and tiredness for 200 show as tired. An end of -1 has
        // already passed.
        army.SetTempData("A", "G", "C", (ARMY_STATIC_STATUS)bits, now + wounded, now + tired);
        Assert.Equal(shown, army.Status);
    }
}
