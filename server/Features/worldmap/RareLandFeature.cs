using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Rare land that only alliances can hold. If an alliance holds yards where soldiers are taught, all its members get
/// cards for their soldiers every day.
/// </summary>
sealed class RareLandFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        // Clients ask before an attack on a gold mine whether the alliance can hold another one.
        router.On(AllianceOrders.CS_GUILD_QUERY_GUILD_LITMI_INFO, static (session, _) =>
            session.Reply(
                AllianceAnswers.SC_GUILD_QUERY_GUILD_GRID_LIMIT_INFO,
                Alliances.Of(session.Me) is { } alliance && AllianceLand.IsAtGoldLimit(alliance) ? 1 : 0
            )
        );
        router.EveryDay(GiveCards);
        router.AtStart(CorrectFields);
    }

    void GiveCards(Player player)
    {
        if (Alliances.Of(player) is not { } alliance)
            return;
        var cards = AllianceLand.CardsOf(alliance).Select(static card => Rewards.One(card, 1)).ToList();
        if (cards.Count > 0)
            News.Tell(server, player, Rewards.Give(player, cards), "Letter_Yards");
    }

    /// <summary>
    /// Corrects worlds from older versions, in which players could also hold the rare land of alliances.
    /// </summary>
    void CorrectFields()
    {
        foreach (var player in server.World.Players)
        foreach (var playerField in Fields.Of(player).ToList())
        {
            // Older versions marked fields as cities, which hides them in the list of the player's land.
            playerField.CityType = 0;
            var x = playerField.X;
            var y = playerField.Y;
            var kind = server.Places.ResourceAt(x, y).Kind;
            var isCorrect = !GreatPlaces.IsRareLand(kind) || playerField.ResourceType == kind;
            if (isCorrect || Fields.At(server, x, y) is not { } field)
                continue;
            if (AllianceLand.IsAllianceLand(field))
            {
                Fields.TakeAway(server, player, playerField);
                News.Tell(server, player, "Land_IsYard", x, y);
            }
            else
                Fields.Take(server, player, x, y);
        }
    }
}
