using static Ordovan.GameLogic.Service.PersonalBuildDataService;

namespace Ordovan.GameLogic.Service;

/// <summary>Builds on the player's land, or raises what stands there. The first argument is a <see cref="UIType"/>; what follows depends on it.</summary>
public sealed class PersonalBuildUPanelSvr : WindowService<PersonalBuildUPanel>
{
    public enum UIType { NewBuild, UpgradeBuild, UpgradeBuildFromResPanel }

    protected override void OnStart(VarStore? varStore)
    {
        // Enemies take land while the player reads what his building needs.
        if (varStore is not null && (UIType)varStore.GetInt(0) != UIType.NewBuild)
        {
            var place = (int)MathTools.SpellInt((ushort)varStore.GetInt(1), (ushort)varStore.GetInt(2));
            Keep(new PersonalBuildRecord(), (mode, _, building, _) =>
            {
                if (mode == RecordMode.REMOVE && building?.Coord == place) Dismiss();
            });
        }
        // What the conditions count may change while the window is open, and the building itself.
        Follow(RolePropertyManager.MAINCITYLEVEL, () => Shown?.Refresh());
        Keep(new PersonalBuildRecord(), () => Shown?.Refresh());
    }

    protected override void OnPanel(PersonalBuildUPanel panel)
    {
        panel.On(PersonalBuildUPanel.CLICK_BUILDINGPEROSNAL, Send);
        panel.On(PersonalBuildUPanel.CLICK_UPGRADE, Send);
    }

    /// <summary>What becomes of it shows on the map.</summary>
    void Send(VarStore request)
    {
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_PERSONAL_BUILDING, request);
        API.UIService.Close(this);
        API.UIService.Close<PersonalBuildPanelSvr>();
    }
}
