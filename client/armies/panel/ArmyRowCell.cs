namespace Ordovan.GameLogic.UI;

/// <summary>A row with an army and its soldiers as figures.</summary>
[Layout("ArmyRowCell")]
public sealed class ArmyRowCell : ArmyItemCell
{
    [Child("Squads")]
    SceneObject mSquads = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is ArmyItemCellData { army: { } army })
            Squads.Show(mSquads, army);
    }
}
