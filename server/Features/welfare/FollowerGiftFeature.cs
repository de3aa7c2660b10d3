using Common;

namespace Server.Features;

/// <summary>A gift for players who follow the game's community. They get it once.</summary>
sealed class FollowerGiftFeature : IFeature
{
    /// <summary>Whether the community has a page. Without one, clients don't show the gift.</summary>
    static bool HasPage =>
        GameTables.TextSetting("DiscordUrl").Length > 0 || GameTables.TextSetting("UWPDiscordUrl").Length > 0;

    public void Register(Router router)
    {
        router.On(CS_LOGIN_REWARD.CS_LOGIN_FB_REWARD_ACTIVE, static (session, _) =>
        {
            if (HasPage && session.Role.FacebookShare == FollowerGiftState.NotFollowing)
                session.Role.FacebookShare = FollowerGiftState.CanCollect;
        });
        router.On(CS_LOGIN_REWARD.CS_LOGIN_FB_REWARD_GET, static (session, _) =>
        {
            if (session.Role.FacebookShare != FollowerGiftState.CanCollect)
                return;
            session.Role.FacebookShare = FollowerGiftState.Collected;
            Rewards.Give(session.Me, Rewards.Of(GameTables.Setting("FacebookShareID")));
            session.Reply(SC_LOGIN_REWARD.SC_LOGIN_FB_REWARD_GET, new FollowerGift { IsGiven = true });
        });
    }
}
