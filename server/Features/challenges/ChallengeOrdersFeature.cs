/*
 * Routes the three shared challenge messages to the ChallengeFeature whose Kind equals the
 * challenge named in the message. Both attack messages end in OnAttack and differ only in
 * isNextFight.
 */
using Common;

namespace Server.Features;

/// <summary>The distribution of requests to the right challenge, because all kinds share the same messages.</summary>
sealed class ChallengeOrdersFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<ChallengeType>(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_JUMP_OVER, (session, challenge) =>
            Of(challenge)?.OnSkip(session)
        );
        router.On<SendToChallenge>(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE, (session, order) =>
            Of(order.Challenge)?.OnAttack(session, order.Army)
        );
        router.On<SendToChallenge>(CS_CHALLENGE_MSG.CS_CHALLENGE_MSG_CHALLENGE_TWO, (session, order) =>
            Of(order.Challenge)?.OnAttack(session, order.Army, isNextFight: true)
        );
    }

    /// <summary>
    /// Searches the rules anew for each request; without a match it returns null, and the handlers'
    /// ?. then skips the call.
    /// </summary>
    ChallengeFeature? Of(ChallengeType kind) =>
        server.Rules.All<ChallengeFeature>().FirstOrDefault(challenge => challenge.Kind == kind);
}
