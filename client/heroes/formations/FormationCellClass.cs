/*
 * Shows a formation's name and icon in a list row and marks the selected one. A tap raises
 * SEL_FORMATION, on which NewFormationUpgradeSubPanel stores the choice and refills the list, so
 * that the mark moves.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A row with a formation.</summary>
[Layout("FormationCell")]
public sealed class FormationCellClass : ScrollCellBase
{
    /// <summary>Raised with the table row of the selected formation.</summary>
    public const int SEL_FORMATION = 1234;

    [Child("BtnAction")]
    CButton mActionBtn = null!;

    [Child("Name")]
    CText nameTxt = null!;

    [Child("Icon")]
    CRawImage mIcon = null!;

    [Child("Select")]
    SceneObject mSelect = null!;

    public override void Init()
    {
        base.Init();
        // m_data is read at each tap, so a cell that was given another formation raises the
        // current one.
        mActionBtn.Clicked.Add(() => Raise(SEL_FORMATION, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DFormationInfo formation)
            return;
        nameTxt.text = API.Text.GetUIString(formation.Name);
        API.UITools.SetRawImage(mIcon, ResourceDefine.FormationPath, formation.TextureName);
        mSelect.SetActive(Selected);
    }
}
