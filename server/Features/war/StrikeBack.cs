using Common;
using Server.World;

namespace Server.Features;

/// <summary>Whoever has lost a famous city reads when his alliance can win it back, and where he can strike the enemy at once.</summary>
static class StrikeBack
{
    /// <summary>So many of the enemy's places are tried for each member, the nearest first.</summary>
    const int MostTried = 10;

    /// <param name="truce">Until then nobody attacks the city.</param>
    public static void Tell(LocalServer server, Thing loser, Thing victor, MapCity city, long truce)
    {
        var paragraph = $"{ChatText.BetweenPieces}\n\n{ChatText.BetweenPieces}";
        object[] lost = [victor.Text("name"), city.Name];
        List<string> letter = [News.Write("UIAlliance_CityLost", lost), News.Write("UIWar_WinBack", [News.Text(ToldTime.At(truce))])];
        if (Wars.Between(server.World, loser, victor) is { } war)
            letter.Add(News.Write("UIWar_EnmityEnds", [News.Text(ToldTime.At(war.Long("ends")))]));
        var places = PlacesOf(server, victor).ToList();
        foreach (var (member, _) in Alliances.MembersOf(server.World, loser))
        {
            News.Say(server, member, "UIAlliance_CityLost", lost);
            Mails.Send(member, MailKind.Alliance, "Letter_Realm", "Letter_CityLost",
                string.Join(paragraph, [.. letter, Goal(server, member, places)]), server.Clock.Now);
        }
    }

    static string Goal(LocalServer server, Player member, List<(string Name, int X, int Y)> places)
    {
        var home = Cities.HomeOf(member) ?? default;
        foreach (var (name, x, y) in places.OrderBy(place => TradeHouses.Distance((place.X, place.Y), home)).Take(MostTried))
            if (Targets.Refusal(server, member, March.Fight, x, y) is null || Targets.Refusal(server, member, March.Storm, x, y) is null)
                return News.Write("UIWar_InReach", [name, x, y]);
        return "UIWar_OutOfReach";
    }

    /// <summary>The cities of its members, and what it holds together. Bridges and harbours have no names.</summary>
    static IEnumerable<(string Name, int X, int Y)> PlacesOf(LocalServer server, Thing alliance) =>
    [
        .. Alliances.MembersOf(server.World, alliance)
            .SelectMany(static member => Cities.Of(member.Player).Select(city => (member.Player.Name, city.Int("x"), city.Int("y")))),
        .. FamousCities.PlacesOf(alliance).Where(static place => !FamousCities.IsCrossing(place.Int("kind")))
            .Select(static place => (place.Text("name"), place.Int("x"), place.Int("y"))),
        .. Forts.Of(server.World, alliance).Select(static fort => (fort.Text("name"), fort.Int("x"), fort.Int("y"))),
    ];
}
