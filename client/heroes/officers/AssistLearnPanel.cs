/*
 * Lets the player choose a profession by toggle and shows its description, price, required
 * politics and a hint for the hero given to OnShow. A toggle change stores the profession and runs
 * Refresh, which reads the hero again, rewrites the texts and decides whether the learn button can
 * be pressed. The panel sends no order itself: OnLearn raises ON_LEARN_ASSIST_JOB with the hero,
 * and the service takes the chosen profession from the Profession property.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window with the professions that a hero can learn, and their requirements.</summary>
[Layout("AssistLearnPanel")]
public sealed class AssistLearnPanel : IPanel, IFollowsPurse
{
    /// <summary>Raised with the hero who is to learn a profession.</summary>
    public const int ON_LEARN_ASSIST_JOB = 2002;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Area/Close")]
    CButton mBtnClose = null!;

    [Child("Area/Jobs")]
    CToggleGroup mProfessions = null!;

    [Child("Area/Desc")]
    CText mDesc = null!;

    [Child("Area/Cost")]
    CText mCost = null!;

    [Child("Area/PolicyValue")]
    CText mPolicy = null!;

    [Child("Area/Tips")]
    CText mTips = null!;

    [Child("Area/LearnBtn")]
    CButton mLearnBtn = null!;

    [Child("Area/LearnBtn/Text")]
    CText mLearnText = null!;

    General? mGeneral;

    public HeroAssistDef.AssistJobType Profession { get; private set; } = HeroAssistDef.AssistJobType.AJT_OFFICER;

    /// <summary>
    /// The last case takes in all values other than officer and merchant, so AJT_NONE would also
    /// give the explorer text.
    /// </summary>
    public static string Describe(HeroAssistDef.AssistJobType profession) =>
        profession switch
        {
            HeroAssistDef.AssistJobType.AJT_OFFICER => API.Text.GetUIString("UI_HeroGP_03"), // "Officers keep the…"
            // "Merchants sail to the trade houses and buy cheap. Each fleet needs one with {0} politics."
            HeroAssistDef.AssistJobType.AJT_MERCHANT => API.Text.GetUIString("UI_HeroGP_06", SeaTrade.MerchantsPolicy),
            _ => API.Text.GetUIString("AJT_EXPLORER_Desc", Explorers.SearchPolicy),
        };

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mBtnClose.Clicked.Add(Close);
        mLearnBtn.Clicked.Add(OnLearn);
        mProfessions.OnNotifyToggleOnEvent.Add(tab =>
        {
            // The index of the toggle is cast straight to the enum, so the toggles must stand in
            // the order of the enum's values. OnShow relies on the same match.
            Profession = (HeroAssistDef.AssistJobType)tab.ToggleIndex;
            Refresh();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mGeneral = varStore?.Get<General>();
        // The hero is set before this, because the toggle handler runs Refresh, which returns at
        // once without a hero.
        mProfessions.SelectedIndex((int)HeroAssistDef.AssistJobType.AJT_OFFICER);
    }

    public void Refresh()
    {
        if (mGeneral is null)
            return;
        var hero = GeneralInfoService.GetLatest(mGeneral);
        mGeneral = hero;
        var hasNoProfession = hero.AssistJob == HeroAssistDef.AssistJobType.AJT_NONE;
        var activity = GeneralInfoService.GetDutyText(hero);
        // If the era service isn't running, the profession counts as open.
        var isTooEarly =
            API.DataService.Running<WorldTrendDataService>() is { } eras
            && Explorers.IsTooEarlyFor(Profession, (int)eras.CurAgeId);
        mDesc.text = Describe(Profession);
        mTips.text = GetHint(hero, activity, isTooEarly);
        // "Learn" / "Change profession"
        mLearnText.text = API.Text.GetUIString(hasNoProfession ? "UI_FreeTalent_09" : "UI_HeroGP_07");
        if (Tables.Get<DHeroOfficerExpSer>()?.GetAssistCond((int)Profession) is not { } requirements)
            return;
        var price = new II_ItemInfo { ItemName = (int)CapitalType.CAPITAL_COPPRE, ItemVaule = requirements.NeedCoppre };
        var hasPolicy = hero.Policy >= requirements.NeedPolicy;
        mCost.text = HeroCosts.FormatPrice(price);
        // "Politics {0}"
        mPolicy.text = API.Text.GetUIString("UI_LearnGP_02", Wording.Cost((long)hero.Policy, requirements.NeedPolicy));
        // Politics are compared before the cast to long that the text uses. With 80 needed, a hero
        // with 79.9 shows 79 and fails, and one with exactly 80 passes.
        mLearnBtn.Interactable =
            hasPolicy && activity is null && !isTooEarly && hero.AssistJob != Profession && HeroCosts.CanPay(price);
    }

    /// <summary>
    /// Returns the reason why the hero can't learn the profession now, or else what learning it means.
    /// </summary>
    string GetHint(General hero, string? activity, bool isTooEarly)
    {
        // The order sets the priority: a hero on duty in too early an era is told only about the
        // era. Lacking politics or money has no hint here.
        if (isTooEarly)
            return API.Text.GetUIString(
                "UI_Ruins_05", // "Opens in the era "{0}""
                API.DataService.Running<WorldTrendDataService>()?.GetTrendName(Explorers.FirstEra)
            );
        if (activity is not null)
            return API.Text.GetUIString("UI_Officer_Held", activity);
        if (hero.AssistJob == HeroAssistDef.AssistJobType.AJT_NONE)
            return API.Text.GetUIString("UI_Choose_career");
        // "A hero has one profession at a time."
        return API.Text.GetUIString(hero.AssistJob == Profession ? "UI_Officer_Same" : "UI_HeroGP_09");
    }

    void OnLearn()
    {
        if (mGeneral is not { } hero)
            return;
        // Finds the hero by strUID at each call instead of reading the captured object, so the
        // result follows the stored data. It is null if the hero isn't found.
        HeroAssistDef.AssistJobType? GetProfession() => GeneralInfoService.FindByUID(hero.strUID)?.AssistJob;
        void Learn() => Raise(ON_LEARN_ASSIST_JOB, hero);
        // A first profession needs no confirmation, but a change asks the player first.
        if (hero.AssistJob == HeroAssistDef.AssistJobType.AJT_NONE)
            SingleRequest.Send(mLearnBtn.Owner, GetProfession, Learn, "Hired");
        else
            SingleRequest.Ask(
                "UI_HeroGP_07", // "Change profession"
                API.Text.GetUIString("UI_HeroGP_08"), // "Change this hero's profession?…"
                GetProfession,
                Learn
            );
    }
}
