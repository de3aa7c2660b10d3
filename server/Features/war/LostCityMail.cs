using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The mail to the members of an alliance that has lost a famous city or a wonder. It says when they can win the
/// city back, and names a place of the enemy that they can attack immediately.
/// </summary>
static class LostCityMail
{
    /// <summary>
    /// The largest number of enemy places that are checked for each member, beginning with the nearest.
    /// </summary>
    const int MaxPlacesToCheck = 10;

    /// <param name="truce">The time until which nobody can attack the city.</param>
    public static void Send(LocalServer server, Alliance loser, Alliance victor, MapCity city, long truce)
    {
        var paragraph = $"{CodedTexts.Separator}\n\n{CodedTexts.Separator}";
        object[] values = [victor.Name, city.Name];
        List<string> letter =
        [
            News.Write("UIAlliance_CityLost", values),
            News.Write("UIWar_WinBack", [News.Text(TimeArgument.At(truce))]),
        ];
        if (Wars.Between(server.World, loser, victor) is { } war)
            letter.Add(News.Write("UIWar_EnmityEnds", [News.Text(TimeArgument.At(war.Ends))]));
        var places = PlacesOf(server, victor).ToList();
        foreach (var (member, _) in Alliances.MembersOf(server.World, loser))
        {
            News.TellIfOnline(server, member, "UIAlliance_CityLost", values);
            Mails.SendToMember(
                member,
                "Letter_CityLost",
                string.Join(paragraph, [.. letter, SuggestTarget(server, member, places)]),
                server.Clock.Now
            );
        }
    }

    /// <summary>
    /// Returns the text that names the nearest place that a member can attack now, or says that there is none.
    /// </summary>
    static string SuggestTarget(LocalServer server, Player member, List<(string Name, int X, int Y)> places)
    {
        var home = Cities.HomeOf(member) ?? default;
        foreach (
            var (name, x, y) in places
                .OrderBy(place => TradeHouses.Distance((place.X, place.Y), home))
                .Take(MaxPlacesToCheck)
        )
            if (
                Targets.Refusal(server, member, MarchType.PURPOSE_TYPE_FIGHT, x, y) is null
                || Targets.Refusal(server, member, MarchType.PURPOSE_TYPE_STORM, x, y) is null
            )
                return News.Write("UIWar_InReach", [name, x, y]);
        return "UIWar_OutOfReach";
    }

    /// <summary>
    /// Returns the places of an alliance and the cities of its members. Bridges and harbours are left out, because they
    /// have no names.
    /// </summary>
    static IEnumerable<(string Name, int X, int Y)> PlacesOf(LocalServer server, Alliance alliance) =>
        [
            .. Alliances
                .MembersOf(server.World, alliance)
                .SelectMany(static member =>
                    Cities.Of(member.Player).Select(city => (member.Player.Name, city.X, city.Y))
                ),
            .. FamousCities
                .PlacesOf(alliance)
                .Where(static place => !FamousCities.IsCrossing(place.Kind))
                .Select(static place => (place.Name, place.X, place.Y)),
            .. Forts.Of(server.World, alliance).Select(static fort => (fort.Name, fort.X, fort.Y)),
        ];
}
