/*
 * Sends the talents that a hero has in one tree, with their levels, and changes nothing.
 */
using Common;
using Server.World;

namespace Server.Features;

// The answer to a request that only comes from client windows which are not in use.
sealed partial class TalentFeature
{
    static void RegisterUnused(Router router) =>
        router.OnHero<AskTalents>(TalentOrders.CS_SUB_MSG_QUERY_TREE_INFO, SendTree);

    /// <summary>
    /// Only talents with an entry on the hero are listed, so those never raised are missing rather
    /// than sent with level 0. A tree without raised talents gives an empty list.
    /// </summary>
    static void SendTree(Session session, Hero hero, AskTalents order)
    {
        var talents = hero.Talents.Where(talent => talent.TreeId == order.Tree);
        session.Reply(
            TalentAnswers.SC_SUB_MSG_QUERY_TREE_INFO,
            new HeroTalents
            {
                Talents =
                [
                    .. talents.Select(static talent => new HeroTalentLevel
                    {
                        Tree = talent.TreeId,
                        Talent = talent.NodeId,
                        Level = talent.NodeLevel,
                    }),
                ],
            }
        );
    }
}
