/*
 * Shows one applicant with level, city and region, and raises Accept or Decline with the
 * applicant's name. Init connects the buttons once, while SetData runs for each applicant that the
 * row displays.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// A player who wants to join. After an answer the next player moves into this row, so its buttons ignore the second
/// click of a double-click.
/// </summary>
[Layout("ApplyCell")]
public sealed class ApplyCell : ScrollCellBase
{
    [Child("Name")]
    CButton mBtnName = null!;

    [Child("Name/Text")]
    CText mName = null!;

    [Child("Level")]
    CText mLevel = null!;

    [Child("MainCoord")]
    CButton mBtnMainPos = null!;

    [Child("MainCoord/Text")]
    CText mMainPos = null!;

    [Child("MainCoord/Area")]
    CText mArea = null!;

    [Child("BtnAgree")]
    LateButton mBtnAgree = null!;

    [Child("BtnRefuse")]
    LateButton mBtnRefuse = null!;

    /// <summary>
    /// Read at the moment of a click, so the handlers from Init act on the applicant now in the
    /// row. It needs SetData to have stored an ApplierInfo first.
    /// </summary>
    ApplierInfo Applier => (ApplierInfo)m_data!;

    public override void Init()
    {
        base.Init();
        mBtnName.Clicked.Add(() =>
            AllianceMember.ShowCard(Applier.Name, Applier.MainPosX, Applier.MainPosY, Applier.Level, isMember: false)
        );
        mBtnMainPos.Clicked.Add(() => AllianceMember.AskToGoTo(Applier.MainPosX, Applier.MainPosY));
        mBtnAgree.Clicked.Add(() => Raise(AllianceMember.Accept, Applier.Name));
        mBtnRefuse.Clicked.Add(() => Raise(AllianceMember.Decline, Applier.Name));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ApplierInfo applier)
            return;
        // The name tells each button whom a click would concern, which changes when another
        // applicant moves into the row.
        mBtnAgree.Meaning = applier.Name;
        mBtnRefuse.Meaning = applier.Name;
        mName.text = applier.Name;
        mLevel.text = applier.Level.ToString();
        mMainPos.text = AllianceMember.FormatPosition(applier.MainPosX, applier.MainPosY);
        mArea.text = AllianceMember.FindRegionName(applier.Area);
    }
}
