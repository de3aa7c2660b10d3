using Common;

namespace Server.Features;

/// <summary>Gifts for all members come with packs that are bought for money. This server sells none, so there are no gifts.</summary>
sealed class LuckGiftFeature : IFeature
{
    const int Ask = 64, Take = 65, GiftsAre = 75, HasTaken = 76;

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_GUILD, Ask, static (session, _) => session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, GiftsAre, 0));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_GUILD, Take, static (session, args) => session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_GUILD, HasTaken, 0, args.Text(), 0, 0, 0));
    }
}
