/*
 * Lists the heroes that HeroSoldierDataService.FindTeachers offers for one hero's soldiers, and
 * turns the chosen one into an order. OnShow stores the hero and the soldiers' id, and a click on
 * a cell stores the teacher. Both then call Refresh, which rebuilds the list, the hint and the
 * button from these fields. OnSure hands a question and the order to SingleRequest.Ask, whose
 * callback raises CLICK_SURE.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window in which the player chooses a hero who trains the soldiers of another hero.</summary>
[Layout("HeroSoldierUpgradeCardPanel")]
public sealed class HeroSoldierUpgradeCardPanel : IPanel, IFollowsPurse
{
    /// <summary>Raised when the player has chosen a teacher. Value: the order for the server.</summary>
    public const int CLICK_SURE = 2001;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UI/btnClose")]
    CButton mbtnClose = null!;

    [Child("UI/BtnEvo")]
    CButton mBtnEvo = null!;

    [Child("UI/text")]
    SceneObject mtext = null!;

    [Child("UI/GeneralAll")]
    LoopVerticalScrollRect mGeneralAll = null!;

    General? mGeneral;
    General? teacher;
    int mSoldierLvType;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        mBtnEvo.Clicked.Add(OnSure);
        mGeneralAll.SetCellClass<HeroAdvanceCell>();
        mGeneralAll.On<General>(HeroAdvanceCell.ON_CLICK, hero =>
        {
            teacher = hero;
            Refresh();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var soldiers = varStore?.Get<SoldiersOfHero>();
        mGeneral = soldiers?.Hero;
        mSoldierLvType = soldiers?.Soldiers ?? 0;
        Refresh();
    }

    public void Refresh()
    {
        var teachers = mGeneral is null ? [] : HeroSoldierDataService.FindTeachers(mGeneral, mSoldierLvType);
        // Matches by strUID against the new list, so the choice survives a refresh only while that
        // hero is still offered. Otherwise teacher becomes null, which clears the selection and
        // disables the button.
        teacher = teachers.Find(hero => hero.strUID == teacher?.strUID);
        mGeneralAll.SelectedIndex = teacher is null ? -1 : teachers.IndexOf(teacher);
        mGeneralAll.Fill(teachers);
        mtext.SetActive(teachers.Count == 0);
        mBtnEvo.Interactable = teacher is not null;
    }

    void OnSure()
    {
        if (mGeneral is null || teacher is null)
            return;
        var order = new LetHeroTeach
        {
            Hero = mGeneral.strUID,
            LevelType = mSoldierLvType,
            Teacher = teacher.strUID,
        };
        // The order keeps the values from the click, while the third argument reads teacher
        // whenever it is called, so a refresh in between can change its result.
        SingleRequest.Ask(
            "UI_SoldierTeacher",
            API.Text.GetUIString(
                "UI_SoldierTeacher_Ask",
                API.Text.GetNameString(teacher.strID),
                HeroSoldierInfoPanel.GetName(mSoldierLvType)
            ),
            () => teacher?.strUID,
            () => Raise(CLICK_SURE, order)
        );
    }
}
