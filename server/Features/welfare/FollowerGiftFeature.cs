using Common;

namespace Server.Features;

/// <summary>A reward for players who follow the game's community. They get it once.</summary>
sealed class FollowerGiftFeature : IFeature
{
    // The values of the property "FacebookShare". It is 0 for players who haven't followed the community yet.
    const int CanTake = 1;
    const int Taken = 2;

    public void Register(Router router)
    {
        router.On(CS_LOGIN_REWARD.CS_LOGIN_FB_REWARD_ACTIVE, static (session, _) =>
        {
            if (session.Role.FacebookShare == 0)
                session.Role.FacebookShare = CanTake;
        });
        router.On(CS_LOGIN_REWARD.CS_LOGIN_FB_REWARD_GET, static (session, _) =>
        {
            if (session.Role.FacebookShare != CanTake)
                return;
            session.Role.FacebookShare = Taken;
            Rewards.Give(session.Me, Rewards.Of(GameTables.Setting("FacebookShareID")));
            session.Reply(SC_LOGIN_REWARD.SC_LOGIN_FB_REWARD_GET, new FollowerGift { IsGiven = true });
        });
    }
}
