namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window with the frames for the player's portrait. Some are free for all, some are bought, and some come from
/// items.
/// </summary>
public sealed class ChangeFramePanelService : WindowService<ChangeFramePanel>
{
    readonly HeadFrameRecord mHeadFrameRecord = new();

    public bool HasFrame(int id) => mHeadFrameRecord.Data.Exists(frame => frame.nID == id);

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mHeadFrameRecord, () => Shown?.UpdateSelHeadFrame());
        Follow(RolePropertyManager.HEADIMAGE, () => Shown?.UpdateSelHeadFrame());
        ListenToAll(
            () => Shown?.UpdateSelHeadFrame(),
            EventDefine.CapitalRecord_Change,
            EventDefine.MaterialInfoDataView_Change
        );
    }

    protected override void OnPanel(ChangeFramePanel panel)
    {
        panel.On<int>(ChangeFramePanel.BuyFrame, frame =>
            SingleRequest.Send(panel.BuyButton, () => HasFrame(frame), () => Send(HeadFrameMsgEnum.Buy, frame))
        );
        panel.On<int>(ChangeFramePanel.UseFrame, static frame => Send(HeadFrameMsgEnum.Use, frame));
    }

    static void Send(HeadFrameMsgEnum order, int frame) => Helper.Net.Send(order, frame);
}
