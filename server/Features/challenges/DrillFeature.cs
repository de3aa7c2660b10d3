/*
 * Reads the kind of challenge from each shared message and hands the request to the Drill of that
 * kind. Requests for a kind without a Drill are ignored.
 */
using Common;

namespace Server.Features;

/// <summary>The distribution of requests to the right challenge, because all kinds share the same messages.</summary>
sealed class DrillFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_JUMP_OVER, (session, args) => Of(args.Int())?.OnSkip(session));
        // Each pass has its own attack variable, so the handler registered in it still knows which
        // of the two messages it serves.
        foreach (
            var attack in (CS_CHALLENGE_MSG[])
                [CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE_TWO]
        )
            router.On(attack, (session, args) =>
            {
                // The kind comes before the army in the message, so these reads can't be swapped.
                var kind = args.Int();
                var army = args.Text();
                Of(kind)?.OnAttack(session, army, again: attack == CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE_TWO);
            });
    }

    Drill? Of(int kind) => server.Rules.All<Drill>().FirstOrDefault(drill => drill.Kind == kind);
}
