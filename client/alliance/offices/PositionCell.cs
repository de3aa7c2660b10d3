/*
 * Draws one office as a row and reports clicks on it. Init connects the button, and its handler
 * reads m_data at the time of the click, so it needs no new connection when SetData gives the cell
 * another office.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>An office and its holder.</summary>
[Layout("PositionCell")]
public sealed class PositionCell : ScrollCellBase
{
    /// <summary>Raised with the <see cref="AllianceAuthor.PositionCellInfo"/> that was clicked.</summary>
    public const int ON_CLICK_POSITION = 1002;

    [Child("Bg")]
    CButton mBtnPos = null!;

    [Child("Chosen")]
    SceneObject mChosen = null!;

    [Child("Own")]
    SceneObject mOwn = null!;

    [Child("Position")]
    CText mName = null!;

    [Child("Holder")]
    CText mHolder = null!;

    public override void Init()
    {
        base.Init();
        mBtnPos.Clicked.Add(() => Raise(ON_CLICK_POSITION, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AllianceAuthor.PositionCellInfo office)
            return;
        mName.text = office.Name;
        mHolder.text = office.HolderText;
        // Despite its name, this mark shows a custom office, not the player's own.
        mOwn.SetActive(office.IsCustom);
        mChosen.SetActive(Selected);
    }
}
