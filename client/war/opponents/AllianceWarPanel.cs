namespace Ordovan.GameLogic.UI;

/// <summary>The window for choosing the next enemy of an army in a battle, or calling the army back.</summary>
[Layout("AllianceWarPanel")]
public sealed class AllianceWarPanel : IPanel
{
    /// <summary>Raised when the player wants to see other enemy armies to choose from.</summary>
    public const int CLICK_CHANGEARMY = 1001;

    /// <summary>Raised with the enemy army that the player has chosen.</summary>
    public const int CLICK_SELECTEARMY = 1002;

    /// <summary>Raised when the player calls the army back.</summary>
    public const int CLICK_RETREAT = 1003;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UI")]
    SceneObject mWindow = null!;

    [Child("UI/CloseBtn")]
    CButton mCloseBtn = null!;

    [Child("UI/Btns/BtnChangeArmy")]
    CButton mBtnChuZheng = null!;

    [Child("UI/Btns/BtnRetreat")]
    CButton mBtnRetreat = null!;

    [Child("UI/ArmyList")]
    LoopVerticalScrollRect mScrollArmy = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mCloseBtn.Clicked.Add(Close);
        mBtnChuZheng.Clicked.Add(() => Raise(CLICK_CHANGEARMY));
        mBtnRetreat.Clicked.Add(() => Raise(CLICK_RETREAT));
        mScrollArmy.SetCellClass<AllianceWarArmyLoopScrollItem>();
        Forward(mScrollArmy, AllianceWarArmyLoopScrollItem.AllianceWarPanel_ChooseArmy, CLICK_SELECTEARMY);
    }

    /// <summary>
    /// Keeps the window hidden until the server names opponents. There may be none: the game's own guards can't be
    /// challenged.
    /// </summary>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        ShowWindow(false);
    }

    void ShowWindow(bool isVisible)
    {
        mMask.Owner.SetActive(isVisible);
        mWindow.SetActive(isVisible);
    }

    /// <summary>Shows the enemy armies from which the player can choose the next opponent.</summary>
    public void SetArmyInfo(List<AllianceWarArmyData> armies)
    {
        ShowWindow(true);
        mScrollArmy.Fill(armies);
    }
}

/// <summary>An enemy army that can be chosen.</summary>
[Layout("AllianceWarArmyLoopScrollItem")]
public sealed class AllianceWarArmyLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised with the army of the row that was clicked.</summary>
    public const int AllianceWarPanel_ChooseArmy = 2001;

    [Child(".")]
    CButton mButton = null!;

    [Child("Hero/Component/PlayerName/btnGoTo/txtCityName")]
    CText mName = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() => Raise(AllianceWarPanel_ChooseArmy, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is AllianceWarArmyData army)
            mName.text = army.strPlayerName;
    }
}
