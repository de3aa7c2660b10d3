namespace Ordovan.GameLogic.Service;

/// <summary>The service for the editor of armies that live in a fort or barracks of the alliance.</summary>
public sealed class FortFormationSvr : FormationEditorService<FortFormationPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        // The fort's window can be open behind this one, and lists the armies too.
        AtEnd(static () => API.UIService.Running<AllianceFortMainPanelService>()?.UpdateArmyList());
    }

    /// <summary>
    /// Returns the armies in the fort. Empty slots are left out, because armies can't be created there.
    /// </summary>
    protected override List<ArmyInfo> GetArmies(string city) =>
        [.. base.GetArmies(city).Where(static army => army.HasLeader)];
}
