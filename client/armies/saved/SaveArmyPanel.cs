namespace Ordovan.GameLogic.UI;

/// <summary>The list of saved armies. A tap loads one, or deletes it while deleting is switched on.</summary>
[Layout("SaveArmyPanel")]
public sealed class SaveArmyPanel : IPanel
{
    /// <summary>Raised when the player loads a saved army, with its index.</summary>
    public const int UseFormation = 1001;

    /// <summary>Raised when the player deletes a saved army, with its index.</summary>
    public const int DeleteFormation = 1002;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UI/Tile")]
    CText mTitle = null!;

    [Child("UI/Close")]
    CButton mClose = null!;

    [Child("UI/LoopVerticalScrollRect")]
    LoopVerticalScrollRect loopVertical = null!;

    [Child("UI/DeleteArmyToogle/Toggle")]
    CToggle mDeleteArmy = null!;

    /// <summary>
    /// The switch that keeps the window open after loading an army, so that the player can load several.
    /// </summary>
    [Child("UI/BatchLoadArmyToogle")]
    SceneObject mBatch = null!;

    [Child("UI/BatchLoadArmyToogle/Toggle")]
    CToggle mBatchLoadArmy = null!;

    [Child("UI/AutoRecruit/Toggle")]
    CToggle mAutoRecruitWhenLoadArmy = null!;

    [Child("UI/Formation")]
    CText mTextFormationInfo = null!;

    [Child("UI/Loading")]
    SceneObject mLoadingGo = null!;

    int count;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mBatchLoadArmy.Set(API.Setting.BatchLoadArmy);
        mAutoRecruitWhenLoadArmy.Set(API.Setting.AutoRecruitWhenLoadArmy);
        mDeleteArmy.Set(false);
        mBatchLoadArmy.onValueChanged.Add(static toggle => API.Setting.BatchLoadArmy = toggle.isOn);
        mAutoRecruitWhenLoadArmy.onValueChanged.Add(static toggle => API.Setting.AutoRecruitWhenLoadArmy = toggle.isOn);
        mDeleteArmy.onValueChanged.Add(toggle =>
        {
            mBatch.SetActive(!toggle.isOn);
            ShowInfo();
        });
        loopVertical.SetCellClass<ArmyItemCell>();
        loopVertical.On<ArmyItemCellData>(ArmyPanel.QUERYARMYINFO, formation =>
            Raise(mDeleteArmy.isOn ? DeleteFormation : UseFormation, formation.index)
        );
    }

    public void ShowTitle(string city)
    {
        var title = API.Text.GetUIString("UIFormation44"); // "Saved formations"
        mTitle.text = city.Length > 0 ? $"{title} - {city}" : title;
    }

    public void FreshPanel(List<ArmyItemCellData> formations)
    {
        count = formations.Count;
        loopVertical.SetObjectsToFill(formations);
        loopVertical.RefreshCells();
        ShowInfo();
    }

    void ShowInfo()
    {
        var (color, text) =
            count == 0 ? ("StaticsFontColorRed", "UIFormation52") // "You have no saved formations yet."
            : mDeleteArmy.isOn ? ("StaticsFontColorRed", "UIFormation51") // "Choose the formation to delete."
            : ("StaticsFontColorGreen", "UIFormation50"); // "Choose a saved formation."
        mTextFormationInfo.text = API.Text.GetUIString(color, API.Text.GetUIString(text));
    }

    public void SetLoadingShowState(bool isLoading)
    {
        mLoadingGo.SetActive(isLoading);
        mTextFormationInfo.Owner.SetActive(!isLoading);
    }
}
