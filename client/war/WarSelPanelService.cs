namespace Ordovan.GameLogic.Service;

/// <summary>Gives a building of the alliance an effect for a while, paid with alliance orders. Needs the building's tile.</summary>
/// <param name="question">The message that asks and chooses.</param>
/// <param name="answer">The one that tells how it stands.</param>
public abstract class WarSelPanelService<TPanel>(int question, int answer) : AllianceWindowService<TPanel> where TPanel : WarSelPanel, new()
{
    protected override RolePropertyManager.EAllianceRight? Right => RolePropertyManager.EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    const int Select = 0, Query = 1, Sub = 2, InfoIs = 0;

    int mFortPosX, mFortPosY;

    public override bool Start(VarStore? varStore) => varStore?.GetCount() > 1 && base.Start(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        (mFortPosX, mFortPosY) = (varStore!.GetInt(0), varStore.GetInt(1));
        Receive(answer, args => { if (args.GetInt(Sub) == InfoIs) Shown?.OnInfo(args); });
        FollowOrders(Ask);
        About(mFortPosX, mFortPosY);
        Request(Ask);

        void Ask() => Helper.Net.SendCustom(question, VarStores.Of(Query, mFortPosX, mFortPosY));
    }

    protected override void OnPanel(TPanel panel) => panel.On(WarSelPanel.SEL_WAR_WARN_ITEM, chosen =>
    {
        Helper.Net.SendCustom(question, VarStores.Of(Select, chosen.GetInt(0), mFortPosX, mFortPosY));
        // The card of the building shows it.
        Helper.Net.SendCustom(question, VarStores.Of(Query, mFortPosX, mFortPosY));
        API.UIService.Close(this);
    });
}

/// <summary>For the armies that set out from there.</summary>
public sealed class WarFortSelPanelService() : WarSelPanelService<WarFortSelPanel>(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_FORT_EFFECT,
    ServerMsgDefine.SERVER_CUSTOMMSG_WAR_FORT);

/// <summary>For those who defend the land round it.</summary>
public sealed class WarWarnSelPanelService() : WarSelPanelService<WarWarnSelPanel>(ClientMsgDefine.CLIENT_CUSTOMMSG_WAR_WARN_EFFECT,
    ServerMsgDefine.SERVER_CUSTOMMSG_WAR_WARN);
