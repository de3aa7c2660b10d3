using Common;

namespace Server.Features;

/// <summary>
/// Rare land. The yards that an alliance holds bring all its members cards for their soldiers every day.
/// </summary>
sealed class RareLandFeature(LocalServer server) : IFeature
{
    bool looked;

    public void Register(Router router)
    {
        router.EveryDay(player =>
        {
            if (
                Alliances.Of(player) is not { } alliance
                || AllianceLand.CardsOf(alliance).Select(static card => Rewards.One(card, 1)).ToList()
                    is not { Count: > 0 } cards
            )
                return;
            News.Tell(server, player, Rewards.Give(player, cards), "Letter_Yards");
        });
        router.EverySecond(_ =>
        {
            if (!looked)
                Recognise();
            looked = true;
        });
    }

    /// <summary>
    /// Corrects worlds from older versions, in which players could hold such land like any other field.
    /// </summary>
    void Recognise()
    {
        foreach (var player in server.World.Players)
        foreach (var row in Fields.Of(player).ToList())
        {
            var x = row.Int("x");
            var y = row.Int("y");
            if (
                server.Places.ResourceAt(x, y).Kind is var kind
                    && (!GreatPlaces.Has(kind) || row.Int("resource type") == kind)
                || Fields.At(server, x, y) is not { } field
            )
                continue;
            if (AllianceLand.IsAllianceLand(field))
            {
                Fields.TakeAway(server, player, row);
                News.Tell(server, player, "Land_IsYard", x, y);
            }
            else
                Fields.Take(server, player, x, y);
        }
    }
}
