namespace Ordovan.GameLogic.UI;

/// <summary>
/// An old nation, with pictures of its land and its name. All old nations share the width of the screen.
/// </summary>
[Layout("JoinCountryScrollCell")]
public sealed class JoinCountryScrollCell : ScrollCellBase
{
    /// <summary>
    /// Raised when the player chooses an old nation. Values: the row's index and its <see cref="CountryOpenData"/>.
    /// </summary>
    public const int JoinCountryScrollCellConfirmEvent = 20001;

    const float MinVeryWideRatio = 3;

    readonly Subscriptions subscriptions = new();
    static readonly Color openColor = Colors.White;
    static readonly Color unselectedColor = new(0.8f, 0.8f, 0.8f);
    static readonly Color closedColor = new(0.5f, 0.5f, 0.5f);

    [Child("Bg")]
    CRawImage mBgImage = null!;

    [Child("Name")]
    CRawImage mNameImage = null!;

    [Child("Line")]
    CText mLine = null!;

    [Child("Confirm")]
    CButton mConfirmBtn = null!;

    CountryOpenData? mCountryOpenData;

    public override void Init()
    {
        base.Init();
        mConfirmBtn.Clicked.Add(OnClickConfirmBtn);
        subscriptions.Listen(EventDefine.ScreenSize_Change, RefreshItemSize);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        mCountryOpenData = value as CountryOpenData;
        mLine.text = "";
        if (mCountryOpenData is not { } country)
            return;
        mLine.text = API.Text.GetUIString("AncientCountryLine_" + country.CountryID);
        API.UITools.SetRawImage(mNameImage, ResourceDefine.LanguageTexPath, country.Name, nativeSize: true);
        mNameImage.Color = country.BeOpen ? openColor : closedColor;
        mBgImage.Color = Selected || !country.EnableSelectChangeState ? openColor : unselectedColor;
        RefreshItemSize(null);
    }

    public override void Destroy()
    {
        subscriptions.End();
        mConfirmBtn.Clicked.Remove(OnClickConfirmBtn);
        base.Destroy();
    }

    /// <summary>Fits the cell's width to the screen, with a picture of the land that suits it.</summary>
    void RefreshItemSize(ObjectEvent? e)
    {
        if (mCountryOpenData is not { } country)
            return;
        var ratio = (float)Screen.Width / Screen.Height;
        ResetItemSize(
            ((CanvasRect)Transform).Size with
            {
                X = Math.Max(ratio * GuiSystem.ORIGIN_UI_HEIGHT, GuiSystem.ORIGIN_UI_WIDTH) / country.CountryCount,
            }
        );
        // Each old nation has two pictures. The first one shows more of the land, and is for wide cells.
        var hasWideCell = ratio > MinVeryWideRatio || country.CountryCount <= 2;
        var picture = country.BgImageStr + (hasWideCell ? "1" : "2");
        API.UITools.SetRawImage(mBgImage, ResourceDefine.ChinaActivityTexPath, picture);
    }

    void OnClickConfirmBtn() => Raise(JoinCountryScrollCellConfirmEvent, index, mCountryOpenData);
}
