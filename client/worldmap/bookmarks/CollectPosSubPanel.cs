/*
 * Lets the player edit a suggested name for one place and passes the result on as a NewBookmark.
 * OnShow stores the place and the suggestion in fields, which OnClickBtnEnsureHandler reads when
 * the player submits. The panel neither saves nor closes itself then: CollectPosSubPanelService
 * sends the bookmark and closes the window once the record contains it.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window in which the player names a place to bookmark it.</summary>
[Layout("CollectPosSubPanel")]
public sealed class CollectPosSubPanel : IPanel
{
    /// <summary>Raised with the <see cref="NewBookmark"/> that the player saves.</summary>
    public const int CLICK_COLLECT = 1007;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("BtnEnsure")]
    CButton mBtnEnsure = null!;

    [Child("Notice/InputField")]
    CInputField mInputField = null!;

    [Child("Pos")]
    CText mPos = null!;

    int mPosX;
    int mPosY;

    /// <summary>The default name, which describes what is there. Empty if the place is secret.</summary>
    string mCombinedName = "";

    /// <summary>
    /// CollectPosSubPanelService passes this to SingleRequest together with the save request.
    /// </summary>
    public SceneObject SaveButton => mBtnEnsure.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        mBtnEnsure.Clicked.Add(OnClickBtnEnsureHandler);
        // Submitting the field takes the same path as the button, so the word filter applies to
        // both.
        mInputField.Submitted.Add(OnClickBtnEnsureHandler);
        mInputField.MaxWidth = Bookmarks.LongestName;
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<CollectPosSubPanelService.Arguments>() is not { Place: var place })
            return;
        mPosX = place.X;
        mPosY = place.Y;
        // For a hidden place the suggestion is left empty as well, since a name built from the
        // land, level and owner would reveal what the question marks conceal.
        if (Island.IsHidden(mPosX, mPosY))
        {
            var questionMark = API.Text.GetUIString("UI_QuestionMask");
            mCombinedName = "";
            mPos.text = API.Text.GetUIString("UICollect1", questionMark, questionMark);
        }
        else
        {
            mCombinedName = Wording.Land(API.ChatDataTool.ProcessBuildName(place.Name), place.Level, place.Owner);
            mPos.text = API.Text.GetUIString("UICollect1", mPosX, mPosY);
        }
        mInputField.Text = mCombinedName;
        mInputField.Focus();
    }

    /// <summary>
    /// Outer spaces are dropped: " Mine " becomes "Mine". A name of spaces only becomes empty,
    /// skips the filter and is still raised, along with the default name.
    /// </summary>
    void OnClickBtnEnsureHandler()
    {
        var name = mInputField.Text.Trim();
        if (name.Length > 0 && API.mFilterManager.IsContainFilterWords(name))
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString(PlayerNames.NotAllowed));
            // Only the rejected text is cleared; nothing is raised, so the window stays open for
            // another try.
            mInputField.Text = "";
        }
        else
            Raise(
                CLICK_COLLECT,
                new NewBookmark
                {
                    X = mPosX,
                    Y = mPosY,
                    Name = name,
                    DefaultName = mCombinedName,
                }
            );
    }
}
