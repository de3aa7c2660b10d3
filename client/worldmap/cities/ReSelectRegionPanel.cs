namespace Ordovan.GameLogic.UI;

/// <summary>The window in which the player chooses a region to which their main city moves.</summary>
[Layout("ReSelectRegionPanel")]
public sealed class ReSelectRegionPanel : IPanel
{
    /// <summary>
    /// Raised when the player confirms the region. Value: <see cref="CityMoves.BusiestRegion"/> or
    /// <see cref="CityMoves.QuietestRegion"/>.
    /// </summary>
    public const int OnSelectReadly = 10001;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UI/Close")]
    CButton mBtnClose = null!;

    /// <summary>The buttons for the busiest and for the quietest region.</summary>
    [Child("UI/{0}", From = 1, To = 2)]
    CButton[] mRegions = null!;

    [Child("UI/{0}/Chosen", From = 1, To = 2)]
    SceneObject[] mChosen = null!;

    [Child("UI/Note")]
    CText mNote = null!;

    [Child("UI/SureAccount")]
    CButton mSureAccount = null!;

    int mCurrentSelect;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        for (var i = 0; i < mRegions.Length; i++)
        {
            var region = i;
            mRegions[i].Clicked.Add(() => Choose(region));
        }
        mSureAccount.Clicked.Add(() => Raise(OnSelectReadly, mCurrentSelect));
        mNote.text = CityConvertService.MoveCost is > 0 and var silver
            ? API.Text.GetUIString("UIReSelectRegion_Text", silver)
            : API.Text.GetUIString("UIReSelectRegion_Free");
        Choose(CityMoves.BusiestRegion);
    }

    void Choose(int region)
    {
        mCurrentSelect = region;
        for (var i = 0; i < mChosen.Length; i++)
            mChosen[i].SetActive(i == region);
    }
}
