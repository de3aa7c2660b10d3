using Common;
using static Common.ClientMsgDefine;

namespace TestKit.Lords;

public sealed partial class Lord
{
    int plannedOn;

    /// <summary>Farms and watchtowers on his land outside of the walls, once the peace of the first era is over.</summary>
    public void BuildOnLand()
    {
        const int stands = 1;
        if (!HasTime || plannedOn == Diary.Day) return;
        plannedOn = Diary.Day;
        foreach (var building in Role.Table("PersonalBuildingRec")
            .Where(static building => building.Int("state") == stands && building.Long("occupation end") == 0).Take(2).ToList())
        {
            var (x, y) = (building.Int("packed tile") >>> 16, building.Int("packed tile") & 0xFFFF);
            if (Do(CLIENT_CUSTOMMSG_PERSONAL_BUILDING, 1, x, y) && Diary.Day % 7 == 0) Do(CLIENT_CUSTOMMSG_PERSONAL_BUILDING, 2, x, y);
            else if (Diary.Day % 7 == 1) foreach (var givesUpAndKeeps in (int[])[3, 6]) Do(CLIENT_CUSTOMMSG_PERSONAL_BUILDING, givesUpAndKeeps, x, y);
        }
        foreach (var field in Role.Table("player_grid_rec").ToList())
        {
            if (!HasTime) return;
            var (x, y, (resource, level)) = (field.Int("x"), field.Int("y"), server.Places.ResourceAt(field.Int("x"), field.Int("y")));
            if (Role.Table("PersonalBuildingRec").Exists(building => building.Int("packed tile") == (x << 16 | y))) continue;
            if (Table("PersonalBuild").Rows.FirstOrDefault(kind => kind.Int("BuildGridType") == resource && kind.Int("DontShowInTheList") == 0
                && EstateRules.IsSite(resource, level)
                && Role.Table("PersonalBuildingRec").By("type", kind.Int("CityType")) is null) is not { } kind) continue;
            if (Do(CLIENT_CUSTOMMSG_PERSONAL_BUILDING, 0, x, y, Wide(kind["Name"]), kind.Int("CityType"))) return;
        }
        TakeOpenGround();
    }

    /// <summary>Nothing grows there, so it carries any building.</summary>
    void TakeOpenGround()
    {
        if (Role.Table("player_grid_rec").Count(field => server.Places.ResourceAt(field.Int("x"), field.Int("y")).Kind == 0) > 3) return;
        for (var away = 3; away < 9; away++)
        {
            var (x, y) = (Home.X + away, Home.Y - away);
            if (!HasRoom(x, y) || (SignsAt(x, y) & MayFight) == 0) continue;
            if (ReadyArmy() is { } army) March(army, 0, x, y);
            return;
        }
    }

    /// <summary>A building stands on three by three tiles that nobody else holds.</summary>
    bool HasRoom(int x, int y) => Enumerable.Range(0, 9)
        .All(tile => (X: x - 1 + tile % 3, Y: y - 1 + tile / 3) is var at && server.Places.IsOpen(at.X, at.Y) && server.Places.ResourceAt(at.X, at.Y).Kind == 0
        && !Role.Table("player_grid_rec").Exists(field => (field.Int("x"), field.Int("y")) == at));

    /// <summary>His alliance's fort, near his own city.</summary>
    public void BuildFort()
    {
        const int fort = 121, kind = 0;
        if (!IsMember || !HasTime || fortDay == Diary.Day) return;
        fortDay = Diary.Day;
        Ask(CLIENT_CUSTOMMSG_GUILD, 55);
        if (Listed(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, 70, 0, 4).FirstOrDefault() is [_, int fortX, int fortY, _])
        {
            foreach (var ofFort in (int[])[4, 5, 7]) Ask(CLIENT_CUSTOMMSG_UNION, ofFort, fortX, fortY);
            Ask(CLIENT_CUSTOMMSG_FORT, 6, fortX, fortY);
            if (Do(CLIENT_CUSTOMMSG_FORT, 5, fortX, fortY) && Diary.Day % 2 == 0) Do(CLIENT_CUSTOMMSG_FORT, 7, fortX, fortY);
            var province = server.Places.AreaAt(fortX, fortY).Province;
            if (Do(CLIENT_CUSTOMMSG_GUILD, 59, province) && Diary.Day % 5 == 0) Do(CLIENT_CUSTOMMSG_GUILD, 60, province);
            if (Diary.Day % 30 == 29) Do(CLIENT_CUSTOMMSG_FORT, 1, fortX, fortY);
            if (ReadyArmy() is { } army) SendToFort(army, fortX, fortY);
            return;
        }
        var name = PlaceNames.Building(server.Places.AreaAt(Home.X, Home.Y).Province, Table("AllianceBuild").Find("Type", fort)!["Name"]);
        for (var away = 3; away < 12 && HasTime; away++)
            if (server.Places.ResourceAt(Home.X - away, Home.Y + 1).Kind == 0
                && Do(CLIENT_CUSTOMMSG_FORT, kind, Wide(name), fort, Home.X - away, Home.Y + 1)) return;
    }
    int fortDay;

    void SendToFort(KnownThing army, int x, int y)
    {
        const int move = 3, build = 5;
        switch (Diary.Day % 4)
        {
            case 0: March(army, build, x, y); break;
            case 1:
                Ask(CLIENT_CUSTOMMSG_TRANSPORT, 0, Uid(army));
                var room = Told.Answer(ServerMsgDefine.SERVER_CUSTOMMSG_TRANSPORT, 0) is [_, long most] ? most : 0;
                // What he has most of, as far as he can spare it.
                var goods = Enumerable.Range(1, resources.Length).MaxBy(Stock);
                Do(CLIENT_CUSTOMMSG_TRANSPORT, 1, Uid(army), 2, (long)goods, Math.Min(room, Stock(goods) / 2), 2, x, y);
                break;
            case 2: March(army, move, x, y); break;
            case 3:
                Ask(CLIENT_CUSTOMMSG_WAR_FORT_EFFECT, 1, x, y);
                Ask(CLIENT_CUSTOMMSG_WAR_FORT_EFFECT, 3, x, y);
                Do(CLIENT_CUSTOMMSG_ARMY_MGT, 16, x, y);
                break;
        }
    }
}
