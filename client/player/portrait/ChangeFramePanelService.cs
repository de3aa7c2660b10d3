/*
 * Links the frame window to the server and to the record of frames the player has. The window's
 * events become buy or use orders, and a change in the record or in the player's head image
 * property updates the selected frame.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The frames for the player's portrait: some are everybody's, some cost money, some come from items.</summary>
public sealed class ChangeFramePanelService : WindowService<ChangeFramePanel>
{
    /// <summary>
    /// The values are sent to the server as numbers, so they must not be renumbered.
    /// </summary>
    public enum HeadFrameMsgEnum { Buy = 0, Unuse = 1, Use = 2 }

    readonly HeadFrameRecord mHeadFrameRecord = new();

    public bool HasFrame(int id) => mHeadFrameRecord.Data.Exists(frame => frame.nID == id);

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mHeadFrameRecord, OnHeadFrameRecordChange);
        Follow(RolePropertyManager.HEADIMAGE, () => mPanel?.UpdateSelHeadFrame());
    }

    protected override void OnPanel(ChangeFramePanel panel)
    {
        panel.AddEventListener(ChangeFramePanel.BuyFrame, e =>
        {
            var id = ((BubbleEvent)e!).data!.GetInt(0);
            // Ownership and the order are passed as functions, so Spending.Send decides when each
            // one runs.
            Spending.Send(panel.BuyButton, () => HasFrame(id), () => Send(HeadFrameMsgEnum.Buy, e));
        });
        panel.AddEventListener(ChangeFramePanel.UseFrame, e => Send(HeadFrameMsgEnum.Use, e));
    }

    /// <summary>
    /// The event must be a BubbleEvent with the frame's id as its first value; another type fails
    /// in the cast.
    /// </summary>
    static void Send(HeadFrameMsgEnum what, BubbleEventBase? e) => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_HEAD_FRAME, VarStores.Of((int)what, ((BubbleEvent)e!).data!.GetInt(0)));

    void OnHeadFrameRecordChange(RecordMode mode, Record<HeadFrameData> record, HeadFrameData? item, int row) => mPanel?.UpdateSelHeadFrame();
}
