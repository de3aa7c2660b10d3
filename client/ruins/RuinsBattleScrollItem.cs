namespace Ordovan.GameLogic.UI;

/// <summary>One of the ruins, with a button that shows it on the map.</summary>
[Layout("RuinsBattleScrollItem")]
public sealed class RuinsBattleScrollItem : ScrollCellBase
{
    /// <summary>Raised with the table row of the region that the player wants to see.</summary>
    public const int RuinsBattleScrollItemBtnClick = 20001;

    [Child("Mask/ImgTop/txtRuinName")]
    CText mRuinName = null!;

    [Child("Mask/imgMask/imgRuins")]
    CRawImage mRuinsImage = null!;

    [Child("Mask/ImgBottom/txtLevel")]
    CText mLevelText = null!;

    [Child("Mask/BtnGo")]
    CButton mBtnGo = null!;

    [Child("Mask/Shadow")]
    SceneObject mShadow = null!;

    [Child("Mask/Shadow/txtLimit")]
    CText mLimitText = null!;

    public override void Init()
    {
        base.Init();
        mBtnGo.Clicked.Add(() => Raise(RuinsBattleScrollItemBtnClick, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DEraRegionInfo ruins)
            return;
        mRuinName.text = API.Text.GetUIString(ruins.Name);
        API.UITools.SetRawImage(
            mRuinsImage,
            ResourceDefine.RuinsBattlePath + ruins.Icon,
            callback: null,
            request: null,
            nativeSize: false
        );
        if (API.DataService.Running<WorldTrendDataService>() is not { } eras)
            return;
        // Ruins of earlier eras stay open, and opponents there can have reached the highest level of the current era.
        mLevelText.text = API.Text.GetUIString(
            "UI_Ruins_02", // "Heroes up to level {0}"
            Math.Max(Tolerant.Int(ruins.Level), eras.MaxPlayerLevelLimit)
        );
        var isLocked = (int)eras.CurAgeId < ruins.Era;
        mShadow.SetActive(isLocked);
        mBtnGo.Owner.SetActive(!isLocked);
        mLimitText.text = API.Text.GetUIString("UI_Ruins_05", eras.GetTrendName(ruins.Era)); // "Opens in the era "{0}""
    }
}
