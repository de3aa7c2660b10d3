/*
 * Moves a player's FacebookShare from 0 to Waits and then to Taken, one request for each step, and
 * gives the reward at the second.
 */
using Common;

namespace Server.Features;

/// <summary>A reward for players who follow the game's community. They get it once.</summary>
sealed class ShareFeature : IFeature
{
    const int Waits = 1;
    const int Taken = 2;

    public void Register(Router router)
    {
        router.On(CS_LOGIN_REWARD.CS_LOGIN_FB_REWARD_ACTIVE, static (session, _) =>
        {
            // Without this check, a repeated request would turn Taken back into Waits and allow a
            // second reward.
            if (session.Role.FacebookShare == 0)
                session.Role.FacebookShare = Waits;
        });
        router.On(CS_LOGIN_REWARD.CS_LOGIN_FB_REWARD_GET, static (session, _) =>
        {
            if (session.Role.FacebookShare != Waits)
                return;
            session.Role.FacebookShare = Taken;
            Rewards.Give(session.Me, Rewards.Of(GameTables.Setting("FacebookShareID")));
            session.Reply(SC_LOGIN_REWARD.SC_LOGIN_FB_REWARD_GET, new FollowerGift { IsGiven = true });
        });
    }
}
