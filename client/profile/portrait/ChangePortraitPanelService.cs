namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window in which players choose their portrait. Other windows show the new portrait as soon as the server has
/// changed the player's property.
/// </summary>
public sealed class ChangePortraitPanelService : WindowService<ChangePortraitPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Receive<bool>(PortraitAnswers.SC_SUB_MSG_PLAYER_SET_PHOTO, static isChanged =>
        {
            if (isChanged)
                API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_ChangePortrait_11")); // "Your portrait was…"
        });
        Listen(EventDefine.PortraitPhotos_Change, _ => Shown?.UpdateUI());
        Follow(RolePropertyManager.PHOTOID, () => Shown?.OnRolePhotoChange());
        Follow(RolePropertyManager.HEADIMAGE, () => Shown?.OnRolePhotoChange());
    }

    protected override void OnPanel(ChangePortraitPanel panel) =>
        panel.On<PortraitGeneral>(ChangePortraitPanel.SureChangeSetPhoto, static portrait =>
            Helper.Net.Send(PortraitOrders.CS_SUB_MSG_PLAYER_SET_PHOTO, portrait.headId)
        );
}
