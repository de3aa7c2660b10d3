namespace Ordovan.GameLogic.UI;

/// <summary>An army stationed in a fort: its hero, its owner, and its number of soldiers.</summary>
[Layout("AllianceFortArmyLoopScrollItem")]
public sealed class AllianceFortArmyLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the army, with its <see cref="RepatriateArmyData"/>.</summary>
    public const int ChooseArmy = 2001;

    [Child("btnGeneral")]
    CButton btnGeneral = null!;

    [Child("Head/mIcon")]
    CPhotoImage mIcon = null!;

    [Child("mName")]
    CText mName = null!;

    [Child("mSuit")]
    CText mSuit = null!;

    [Child("mKind")]
    CImage mKind = null!;

    [Child("Stars")]
    Transform mStars = null!;

    [Child("mOwner")]
    CText mOwner = null!;

    [Child("mLvl")]
    CText mLvl = null!;

    [Child("mTextState")]
    CText mTextState = null!;

    [Child("SliderTroops")]
    Slider mSliderTroops = null!;

    [Child("SliderTroops/SliderText")]
    CText mNum = null!;

    public override void Init()
    {
        base.Init();
        btnGeneral.Clicked.Add(() => Raise(ChooseArmy, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not RepatriateArmyData army)
            return;
        mIcon.SetTexture(API.UITools.GetHeroPath(army.strGeneralID));
        mName.text = API.Text.GetNameString(army.strGeneralID);
        // Leave out the second name of a hero if it is the same as the first one.
        var suitName = API.Text.GetNameString("HeroSuit_" + army.nSuitID);
        mSuit.text = suitName == mName.text ? "" : suitName;
        mKind.ChangeSprite("UI_Fight_Kind" + army.nSoldierType);
        HeroManager.Instance.SetHereStar(mStars, army.Quality, army.Stars, Card_Type.HeroCard);
        mOwner.text = army.strPlayerName;
        mLvl.text = API.Text.GetUIString("UILevelUp", army.nGeneralLevel);
        ShowState(army);
        PhyPowerItem.Fill(mSliderTroops, mNum, army.nSoldier, army.nSoldierMax);
    }

    /// <summary>
    /// Shows what the army is doing. If it is at home, shows whether it is ready to march and, if not, why.
    /// </summary>
    void ShowState(RepatriateArmyData army)
    {
        const string hurtKey = "ArmyStaticStatus3"; // "Wounded"
        const string tiredKey = "ArmyStaticStatus2"; // "Tired"
        const string emptyKey = "ArmyDynamicStatus_IncongruentSoldierAmount";
        Countdown.End(mTextState);
        var now = GameTime.GetServerTimestamp;
        var isHome = army.nMoveStatus == ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL;
        var isResting = Math.Max(army.lHurtTime, army.lTiredToTime) > now;
        mIcon.SetGray(!isHome || isResting || army.nSoldier == 0);
        if (isHome && isResting)
        {
            var (stateKey, endTime) = army.lHurtTime > now ? (hurtKey, army.lHurtTime) : (tiredKey, army.lTiredToTime);
            Countdown.Start(
                mTextState,
                endTime,
                () => ShowState(army),
                remainingSeconds =>
                    mTextState.text = Red($"{API.Text.GetUIString(stateKey)} {Countdown.Write(remainingSeconds)}")
            );
        }
        else if (!isHome)
            mTextState.text = ArmyInfo.MoveTextOf(army.nMoveStatus, army.lPredictTime);
        else if (army.nSoldier == 0)
            mTextState.text = Red(API.Text.GetUIString(emptyKey));
        else
            mTextState.text = API.Text.GetUIString("Fort_Ready");

        static string Red(string text) => API.Text.GetUIString("StaticsFontColorRed2", text);
    }
}
