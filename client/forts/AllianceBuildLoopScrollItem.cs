/*
 * Shows one kind of building with its picture, name and description, and with a warning if the
 * panel's tile doesn't suit it. A click raises the cell's data, which AllianceBuildPanel forwards.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A kind of building that the alliance can build.</summary>
[Layout("AllianceBuildLoopScrollItem")]
public sealed class AllianceBuildLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the building, with its <see cref="DAllianceBuildInfo"/>.</summary>
    public const int AllianceBuildPanel_ChooseBuild = 2001;

    [Child("BG")]
    CButton mButton = null!;

    [Child("image")]
    CRawImage mImage = null!;

    [Child("View/Land")]
    CRawImage mLand = null!;

    [Child("BuildName")]
    CText mName = null!;

    [Child("txtBuildDesc")]
    CText mDesc = null!;

    [Child("txtWarn")]
    CText mWarn = null!;

    public override void Init()
    {
        base.Init();
        // m_data is read at the click, not here, so the event carries what the cell holds at that
        // time.
        mButton.Clicked.Add(() => Raise(AllianceBuildPanel_ChooseBuild, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DAllianceBuildInfo kind)
            return;
        FortPicture.Show(kind, mImage, mLand);
        mName.text = API.Text.GetUIString(kind.Name);
        mDesc.text = API.Text.GetUIString(kind.Desc);
        // Suitable land sets an empty text, so a cell that is filled again doesn't keep an older
        // warning.
        mWarn.text = kind.IsSuitableLand(Helper.GUI.GetPanel<AllianceBuildPanel>()?.Site)
            ? ""
            : API.Text.GetStringPlus(kind.NeedRes);
    }
}
