using static Ordovan.GameLogic.Service.PersonalBuildDataService;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that builds on the player's land, or upgrades the building there. The first argument is a <see
/// cref="UIType"/>, and the others depend on it.
/// </summary>
public sealed class PersonalBuildUPanelSvr : WindowService<PersonalBuildUPanel>
{
    public enum UIType
    {
        NewBuild,
        UpgradeBuild,
        UpgradeBuildFromResPanel,
    }

    protected override void OnStart(VarStore? varStore)
    {
        // Close the window when the building is lost, for example because an enemy takes the land.
        if (varStore is not null && (UIType)varStore.GetInt(0) != UIType.NewBuild)
        {
            var place = (int)MathTools.SpellInt((ushort)varStore.GetInt(1), (ushort)varStore.GetInt(2));
            Keep(new PersonalBuildRecord(), (mode, _, building, _) =>
            {
                if (mode == RecordMode.REMOVE && building?.Coord == place)
                    Dismiss();
            });
        }
        // Refresh when the building itself or one of its conditions changes.
        Follow(RolePropertyManager.MAINCITYLEVEL, () => Shown?.Refresh());
        Keep(new PersonalBuildRecord(), () => Shown?.Refresh());
    }

    protected override void OnPanel(PersonalBuildUPanel panel)
    {
        panel.On(PersonalBuildUPanel.CLICK_BUILDINGPEROSNAL, Send);
        panel.On(PersonalBuildUPanel.CLICK_UPGRADE, Send);
    }

    /// <summary>Sends the order and closes the building windows, because the result shows on the map.</summary>
    void Send(VarStore request)
    {
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_PERSONAL_BUILDING, request);
        API.UIService.Close(this);
        API.UIService.Close<PersonalBuildPanelSvr>();
    }
}
