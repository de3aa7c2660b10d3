using Common;
using Server.World;

namespace Server.Features;

/// <summary>Portraits and their frames: players use those that they have.</summary>
sealed class PortraitFeature : IFeature
{
    const int SetPhoto = 1, Buy = 0, Use = 2;
    const int ForEverybody = 0, OfHero = 4, ToBeBought = 1, Silver = 2;

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_SET_PHOTO, SetPhoto, (session, args) =>
        {
            var id = args.Int();
            var allowed = GameTables.Get("RoleHeadInfo").Find("HeadID", id) is { } head
                && (head.Int("HeadType") == ForEverybody || head.Int("HeadType") == OfHero && session.Me.Own(Schema.HeroOwner).Any(hero => hero.Text("Config") == head["IconName"]));
            if (allowed) session.Role["PhotoID"] = id;
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_SET_PHOTO, SetPhoto, allowed ? 1 : 0);
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_HEAD_FRAME, Buy, (session, args) =>
        {
            if (GameTables.Get("HeadFrame").Find("ID", args.Int()) is not { } frame || frame.Int("ObtainType") != ToBeBought || Has(session.Role, frame)) return;
            if (Purse.PayMoney(session.Me, frame.Int("MoneyType") == Silver ? Purse.Silver : Purse.Copper, frame.Int("Price"))) session.Role.Table("head_frame_rec").Add(("frame id", frame.Int("ID")));
            else session.Refuse("UI_CollectionsLessMoney");
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_HEAD_FRAME, Use, (session, args) =>
        {
            if (GameTables.Get("HeadFrame").Find("ID", args.Int()) is not { } frame || !Has(session.Role, frame)) return;
            session.Role["HeadFrameID"] = frame.Int("ID");
            session.Server.Rules.BuffsChanged(session.Me);
        });
    }

    /// <summary>What the frame in use does for its owner.</summary>
    public static IEnumerable<string> BuffsOf(Player player) => GameTables.Get("HeadFrame").Find("ID", player.Thing.Int("HeadFrameID"))?.List("Buff") ?? [];

    static bool Has(Thing role, PlainRow frame) => frame.Int("ObtainType") == ForEverybody || role.Table("head_frame_rec").RowBy("frame id", frame.Int("ID")) != null;
}
