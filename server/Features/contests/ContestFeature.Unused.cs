/*
 * Answers requests for the times of the current era and for the treasure score of the sender's
 * alliance; the class's Register method must call RegisterUnused to connect both handlers.
 */
using Common;
using Server.World;

namespace Server.Features;

// Answers that clients request, but that no window shows.
sealed partial class ContestFeature
{
    void RegisterUnused(Router router)
    {
        router.On(ContestOrders.AskTimes, (session, _) =>
            session.Reply(
                ContestAnswers.Times,
                new ContestTimes { Begin = Eras.StartOf(server.World), End = Eras.EndOf(server.World) }
            )
        );
        router.On<string>(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_GUILD_PRO, SendTreasureScore);
    }

    static void SendTreasureScore(Session session, string property)
    {
        // Other property names, and players without an alliance, get no reply at all.
        if (property == TreasureHunts.Score && Alliances.Of(session.Me) is { } alliance)
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_GUILD_PRO,
                new AllianceProperty { Name = TreasureHunts.Score, Value = alliance.TreasureScore }
            );
    }
}
