namespace Ordovan.GameLogic.UI;

/// <summary>The data of an <see cref="AssistChoiceInterCell"/>: a post in the city, and its officer.</summary>
/// <param name="General">The officer, or null if the post is free.</param>
/// <param name="CityLevel">The castle level from which on the post is open.</param>
public sealed record AssistChoiceCellData(General? General, HeroAssistDef.OfficerType Post, bool IsOpen, int CityLevel)
    : IRowAbout
{
    object IRowAbout.About => Post;
}

/// <summary>A row with a post in the city, its officer, and what the officer is doing.</summary>
[Layout("AssistChoiceInterCell")]
public sealed class AssistChoiceInterCell : ScrollCellBase
{
    /// <summary>Raised with the row's data when the player clicks the post.</summary>
    public const int ON_CLICK = 1002;

    [Child("Bg")]
    CButton mBg = null!;

    [Child("Head")]
    CPhotoImage mHead = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("State")]
    CText mState = null!;

    [Child("Lock")]
    SceneObject mLock = null!;

    [Child("Chosen")]
    SceneObject mChosen = null!;

    public override void Init()
    {
        base.Init();
        mBg.Clicked.Add(OnInteract);
    }

    void OnInteract() => Raise(ON_CLICK, m_data);

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AssistChoiceCellData post)
            return;
        mChosen.SetActive(Selected);
        mLock.SetActive(!post.IsOpen);
        mHead.Owner.SetActive(post.General is not null);
        mName.text = API.Text.GetNameString(post.Post.ToString());
        Countdown.End(mState);
        if (post.General is { } hero)
        {
            mHead.SetTexture(API.UITools.GetHeroPath(hero.strID));
            if (hero.AJState == AJStateEnum.AJS_ACCEPT)
                Countdown.Start(mState, hero.EndEventTime);
            else
                mState.text = API.Text.GetUIString(
                    hero.AJState == AJStateEnum.AJS_NONE
                        ? "UI_HeroGPInter01" // "Nothing to report"
                        : "UI_HeroGPInter02" // "Back, with something for you"
                );
        }
        else
            mState.text = post.IsOpen
                ? API.Text.GetUIString("UI_HeroGPInter03") // "Nobody serves here"
                : API.Text.GetUIString("UI_RecruitPanel_Tips1", post.CityLevel); // "Opens at castle level {0}"
    }
}
