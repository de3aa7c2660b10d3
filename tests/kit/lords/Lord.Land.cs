using Common;

namespace TestKit.Lords;

// How the lord takes land around the city, and builds on it.
public sealed partial class Lord
{
    /// <summary>
    /// The highest level of land that the lord attacks. It falls with each defeat, and rises with each victory.
    /// </summary>
    int highestLandLevel = 1;

    /// <summary>The field that an army of the lord is attacking, or the default value if there is none.</summary>
    (int X, int Y) attackedField;

    /// <summary>The number of the lord's fields before that attack, which shows how it has ended.</summary>
    int fieldsBefore;

    /// <summary>The land around the city, or null until it is searched. See <see cref="NearbyLand"/>.</summary>
    List<(int X, int Y, int Kind, int Level)>? nearbyLand;

    /// <summary>How far around the city lords look for land, in tiles.</summary>
    const int Sight = 30;

    (int X, int Y) Home => Role.Table("city_rec") is [var city, ..] ? (city.Int("x"), city.Int("y")) : default;

    /// <summary>
    /// The fields around the city that yield a resource, the nearest first. They are read from the server's places,
    /// because a client generates the same land from the same seed.
    /// </summary>
    List<(int X, int Y, int Kind, int Level)> NearbyLand =>
        nearbyLand ??= [
            .. from x in Enumerable.Range(Home.X - Sight, 2 * Sight + 1)
            from y in Enumerable.Range(Home.Y - Sight, 2 * Sight + 1)
            let found = server.Places.ResourceAt(x, y)
            where found.Kind is >= (int)ResType.RESOURCE_TYPE_CROP and <= (int)ResType.RESOURCE_TYPE_STONE
            orderby Math.Abs(x - Home.X) + Math.Abs(y - Home.Y)
            select (x, y, found.Kind, found.Level),
        ];

    /// <summary>
    /// Attacks a field of the highest level that the lord can expect to win, preferably with the resource that is
    /// lacking.
    /// </summary>
    public void TakeLand()
    {
        if (attackedField != default)
        {
            if (Role.Table("march_rec").Count > 0)
                return;
            LearnFromAttack();
        }
        if (!HasTime || Role.Int("GridAmount") >= Role.Int("GridMaxAmount"))
            return;
        var held = Role.Table("player_grid_rec").Select(static field => (field.Int("x"), field.Int("y"))).ToHashSet();
        const int fieldsToLookAt = 6;
        for (var level = highestLandLevel; level > 0; level--)
        {
            var choice = NearbyLand
                .Where(field => field.Level == level && !held.Contains((field.X, field.Y)))
                .OrderBy(field => field.Kind == lackingResource ? 0 : 1)
                .Take(fieldsToLookAt);
            foreach (var (x, y, _, _) in choice)
                if ((ActionsAt(x, y) & MayFight) != 0)
                {
                    AttackField(x, y);
                    return;
                }
        }
        Diary.NoteObstacle("no land within reach");
    }

    /// <summary>
    /// Raises or lowers the level of land to attack. The march is over, and either the land is taken or the army was
    /// beaten.
    /// </summary>
    void LearnFromAttack()
    {
        const int maxLevel = 10;
        var hasWon = Role.Table("player_grid_rec").Count > fieldsBefore;
        highestLandLevel = Math.Clamp(highestLandLevel + (hasWon ? 1 : -1), 1, maxLevel);
        attackedField = default;
    }

    void AttackField(int x, int y)
    {
        if (ReadyArmy() is not { } army)
            return;
        fieldsBefore = Role.Table("player_grid_rec").Count;
        if (March(army, MarchType.PURPOSE_TYPE_FIGHT, x, y))
            attackedField = (x, y);
    }

    // ---------- buildings

    /// <summary>
    /// Builds estates such as farms and watchtowers on the lord's land, and raises them. In the first era, the server
    /// refuses to build.
    /// </summary>
    public void BuildOnLand()
    {
        if (!HasTime || DidToday())
            return;
        NoteToday();
        ImproveEstates();
        foreach (var field in Role.Table("player_grid_rec").ToList())
            if (!HasTime || BuildOn(field.Int("x"), field.Int("y")))
                return;
        TakeOpenGround();
    }

    /// <summary>
    /// Raises up to two estates. Once a week, the lord cancels that. On another day, the lord begins to tear the
    /// estates down, and cancels that.
    /// </summary>
    void ImproveEstates()
    {
        const int stands = 1;
        foreach (
            var building in Role.Table("PersonalBuildingRec")
                .Where(static building => building.Int("state") == stands && building.Long("occupation end") == 0)
                .Take(2)
                .ToList()
        )
        {
            var (x, y) = PackedTile.Unpack(building.Int("packed tile"));
            var place = new MapPoint { X = x, Y = y };
            if (Do(EstateOrders.CS_PSBUILDING_LEVEL_UP, place) && Diary.Day % 7 == 0)
                Do(EstateOrders.CS_PSBUILDING_CANCEL_LEVELUP, place);
            else if (Diary.Day % 7 == 1)
            {
                Do(EstateOrders.CS_PSBUILDING_DISTORY, place);
                Do(EstateOrders.CS_PSBUILDING_CANCEL_DESTORY, place);
            }
        }
    }

    /// <summary>
    /// Builds an estate of a kind that the lord doesn't have yet. Returns false if the tile isn't suitable for any, or
    /// the server refuses.
    /// </summary>
    bool BuildOn(int x, int y)
    {
        var estates = Role.Table("PersonalBuildingRec");
        if (estates.By("packed tile", (int)PackedTile.Pack(x, y)) is not null)
            return false;
        var resource = server.Places.ResourceAt(x, y);
        return Table("PersonalBuild")
                .Rows.FirstOrDefault(kind =>
                    kind.Int("DontShowInTheList") == 0
                    && EstateRules.IsSuitableLand(
                        resource,
                        kind.Int("BuildGridType"),
                        [.. kind.List("BuildGridLevel").Select(int.Parse)]
                    )
                    && estates.By("type", kind.Int("CityType")) is null
                )
                is { } kind
            && Do(
                EstateOrders.CS_PSBUILDING_BUILD,
                new BuildEstate
                {
                    X = x,
                    Y = y,
                    Name = kind["Name"],
                    Kind = (CityType)kind.Int("CityType"),
                }
            );
    }

    /// <summary>
    /// Conquers a tile without a resource, because buildings such as watchtowers can only stand there.
    /// </summary>
    void TakeOpenGround()
    {
        const int enough = 3;
        if (Role.Table("player_grid_rec").Count(field => IsOpenGround(field.Int("x"), field.Int("y"))) > enough)
            return;
        for (var away = 3; away < 9; away++)
        {
            var x = Home.X + away;
            var y = Home.Y - away;
            if (!HasRoom(x, y) || (ActionsAt(x, y) & MayFight) == 0)
                continue;
            if (ReadyArmy() is { } army)
                March(army, MarchType.PURPOSE_TYPE_FIGHT, x, y);
            return;
        }
    }

    /// <summary>Returns whether a tile yields no resource.</summary>
    bool IsOpenGround(int x, int y) => server.Places.ResourceAt(x, y).Kind == (int)ResType.RESOURCE_TYPE_LEVEL1;

    /// <summary>
    /// Returns whether a tile and those around it are open ground that the lord doesn't hold yet, so that a building
    /// would have room there.
    /// </summary>
    bool HasRoom(int x, int y) =>
        (from tileX in Enumerable.Range(x - 1, 3) from tileY in Enumerable.Range(y - 1, 3) select (tileX, tileY)).All(
            tile =>
                server.Places.IsOpen(tile.tileX, tile.tileY)
                && IsOpenGround(tile.tileX, tile.tileY)
                && !Role.Table("player_grid_rec").Exists(field => (field.Int("x"), field.Int("y")) == tile)
        );

    /// <summary>
    /// Once a day, builds the alliance's fort near the lord's city. If there is a fort, raises and uses it.
    /// </summary>
    public void BuildFort()
    {
        if (!IsMember || !HasTime || DidToday())
            return;
        NoteToday();
        Ask(AllianceOrders.CS_GUILD_REQUEST_GUILD_BUILD_INFO);
        var forts = State.Answer<AllianceFortList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_BUILD_INFO)?.Forts;
        if (forts is [var fort, ..])
            UseFort(fort.X, fort.Y);
        else
            FoundFort();
    }

    /// <summary>Tries to build a fort at a few places beside the lord's city, until one succeeds.</summary>
    void FoundFort()
    {
        var name = PlaceNames.Building(
            server.Places.AreaAt(Home.X, Home.Y).Province,
            Table("AllianceBuild").Find("Type", (int)CityType.CONF_CITY_TYPE_FORT)!["Name"]
        );
        for (var away = 3; away < 12 && HasTime; away++)
        {
            var (x, y) = (Home.X - away, Home.Y + 1);
            if (IsOpenGround(x, y) && Do(FortOrders.CS_SUB_MSG_BUILD_FORT, TestOrders.Fort(name, x, y)))
                return;
        }
    }

    /// <summary>
    /// Looks at a fort, raises it, calls the alliance's armies to its province, and sends an army or new soldiers to
    /// the fort. On some days, the lord cancels the work or the call. The fort is pulled down once a month.
    /// </summary>
    void UseFort(int x, int y)
    {
        const int month = 30;
        var place = new MapPoint { X = x, Y = y };
        foreach (var question in Enum.GetValues<CS_SUB_MSG_UNION>())
            Ask(question, place);
        Ask(FortOrders.CS_SUB_MSG_FORT_LEVEL_INFO, place);
        if (Do(FortOrders.CS_SUB_MSG_FORT_LEVEL_UP, place) && Diary.Day % 2 == 0)
            Do(FortOrders.CS_SUB_MSG_FORT_CANCEL_LEVELUP, place);
        var province = server.Places.AreaAt(x, y).Province;
        if (Do(AllianceOrders.CS_GUILD_REQUEST_GUILD_START_ASSEMBLY, province) && Diary.Day % 5 == 0)
            Do(AllianceOrders.CS_GUILD_REQUEST_GUILD_CANCEL_ASSEMBLY, province);
        if (Diary.Day % month == month - 1)
            Do(FortOrders.CS_SUB_MSG_DISTORY_FORT, place);
        if (ReadyArmy() is { } army)
            SendToFort(army, x, y);
    }

    /// <summary>
    /// Lets an army help to build the fort, bring goods or move in, in turn by the day. On every fourth day, the lord
    /// fills the armies in the fort instead.
    /// </summary>
    void SendToFort(KnownThing army, int x, int y)
    {
        switch (Diary.Day % 4)
        {
            case 0:
                March(army, MarchType.PURPOSE_TYPE_BUILD_FORT, x, y);
                break;
            case 1:
                Ask(TransportOrders.CS_SUB_QUERY_TRANSPORT_LIMIT, Uid(army));
                var room = State.Answer(TransportAnswers.SC_SUB_QUERY_TRANSPORT_LIMIT) is [_, long limit] ? limit : 0;
                // Send the resource that the lord has most of, but at most half of it.
                var goods = Enumerable.Range(1, resources.Length).MaxBy(Stock);
                Do(
                    TransportOrders.CS_SUB_START_TRANSPORT,
                    TestOrders.Carry(Uid(army), x, y, (goods, Math.Min(room, Stock(goods) / 2)))
                );
                break;
            case 2:
                March(army, MarchType.PURPOSE_TYPE_TRANSFER, x, y);
                break;
            case 3:
                Ask(C2SWarFortSubMsg.C2SWF_QUERY_WAR_FORT_INFO, new MapPoint { X = x, Y = y });
                Ask(C2SWarFortSubMsg.C2SWF_QUERY_GROUP_RECRUIT_INFO, new MapPoint { X = x, Y = y });
                Do(ArmyOrders.CS_SUB_MSG_GROUP_ARMY_RECRUIT, new MapPoint { X = x, Y = y });
                break;
        }
    }
}
