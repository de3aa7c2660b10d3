/*
 * Fills a group of controls from a grade and a score that the caller passes in. The constructor
 * binds the controls below the given root, and Show then sets them from its arguments and the
 * grade table, keeping neither value. The owner therefore has to call Show again after each
 * change.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The player's grade and score, and what is missing for the next grade. Two windows use it.</summary>
[Layout("BattleArenaPanel", "BottomInfo/BottomLeftFrame")]
public sealed class ArenaStanding
{
    [Child("CurStage/imgCurStage")]
    CImage mImgCurStage = null!;

    [Child("CurStage/imgStage/Text")]
    CText mImgStageText = null!;

    [Child("txtCurrentScore")]
    CText mTxtCurScore = null!;

    [Child("txtNextStage")]
    CText mTxtNextStage = null!;

    [Child("NextStage/imgCurStage")]
    CImage mImgNextStage = null!;

    [Child("NextStage/imgStage/Text")]
    CText mImgNextStageText = null!;

    [Child("NextStage/Cap")]
    CText mNextStageCap = null!;

    public ArenaStanding(SceneObject root) => Layouts.Bind(this, root);

    public void Show(int grade, int score)
    {
        var nextGrade = ArenaGrade.Of(grade + 1);
        // Without an entry for the next grade, the highest grade takes its place, so the emblem
        // and name still have a value.
        var shownNextGrade = nextGrade?.AGrade ?? ArenaGrade.MaxGrade;
        mImgCurStage.ChangeSprite(ArenaGrade.GetEmblem(grade));
        mImgStageText.text = ArenaGrade.GetName(grade);
        mTxtCurScore.text = API.Text.GetUIString("UI_BattleArena_04", score); // "{0} points"
        mImgNextStage.ChangeSprite(ArenaGrade.GetEmblem(shownNextGrade));
        mImgNextStageText.text = ArenaGrade.GetName(shownNextGrade);
        mNextStageCap.text = API.Text.GetUIString(
            nextGrade is null ? "BattleArenaPanel012" : "UI_BattleArena_NextGrade" // "Highest grade"
        );
        // An era limit takes precedence over the points. With a base score of 1200, a score of
        // 1150 shows 50, and 1300 shows 0 instead of -100.
        mTxtNextStage.text =
            nextGrade is null ? API.Text.GetUIString("BattleArenaPanel012") // "Highest grade"
            : ArenaGrade.GetUnlockEra(nextGrade.AGrade) is { } era ? API.Text.GetUIString("UI_BattleArenaEraLimit", era)
            // "Points to the next grade: {0}"
            : API.Text.GetUIString("UI_BattleArena_03", Math.Max(0, nextGrade.BaseScore - score));
    }
}
