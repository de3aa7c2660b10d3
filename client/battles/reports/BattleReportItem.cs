/*
 * Fills a small view below a scene object with the two leaders of a battle, read from the JSON of
 * a chat message. Start has to run first, because it binds the fields that SetData writes to and
 * connects the button. SetData keeps the battle that it has read, and a click turns that battle
 * into report data for one of two windows.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>A shared battle inside a chat message: both leaders, and a button that opens the report.</summary>
public sealed class BattleReportItem(SceneObject root)
{
    [Child("Attack/General")]
    CPhotoImage mAttackImage = null!;

    [Child("Attack/Name")]
    CText mAttackName = null!;

    [Child("Defend/General")]
    CPhotoImage mDefendImage = null!;

    [Child("Defend/Name")]
    CText mDefentName = null!;

    [Child("ReadBattle")]
    CButton mReadBattlePort = null!;

    BattleReprotChatData? battleReprot;

    public float Width => 396;
    public float Height => 132;

    public void Start()
    {
        Layouts.Bind(this, root);
        mReadBattlePort.Clicked.Add(OnReadBattleReportHandler);
    }

    public void OnDestroy() => mReadBattlePort.Clicked.Remove(OnReadBattleReportHandler);

    public void SetActive(bool active) => root.SetActive(active);

    /// <summary>Shows the battle. Returns false if the text isn't a report.</summary>
    public bool SetData(string json)
    {
        // The field is set before the check, so a text that isn't a report also clears the
        // previous battle, and a click then opens nothing. The images and names aren't touched in
        // that case.
        battleReprot = BattleReprotChatData.Read(json);
        if (battleReprot is not { } report)
            return false;
        ShowLeader(mAttackImage, mAttackName, report.AttackHero, report.Attack, report.AttackGuild);
        ShowLeader(
            mDefendImage,
            mDefentName,
            report.DefendHero,
            report.Defend.Length > 0 ? report.Defend : API.Text.GetUIString("UIBattleReport_Shoujun"),
            report.DefendGuild
        );
        return true;

        static void ShowLeader(CPhotoImage image, CText text, string hero, string name, string alliance)
        {
            var card = DSerMgr.Ins.SuperItemSer?.GetHeroInfoByHeroId(hero);
            image.SetTexture(card?.ImgBg ?? "", card?.ImgRecruitSprite ?? "");
            // An alliance "ABC" and a name "Kim" give "[ABC] Kim".
            text.text = alliance.Length > 0 ? $"[{alliance}] {name}" : name;
        }
    }

    void OnReadBattleReportHandler()
    {
        // The arena has to be tested first, since the second pattern matches any battle that isn't
        // null.
        if (battleReprot is { ChatContentFrom: BattleReprotChatData.Arena } arenaReport)
            API.UIService.Open<ArenaBattleReportOverViewPanelService>(
                new ArenaBattleReportOverViewPanelService.Arguments(arenaReport.TurnToReportUnitData())
            );
        else if (battleReprot is { } report)
            API.UIService.Open<BattleOverViewPanelService>(
                new BattleOverViewPanelService.Arguments(ReportFrom.World_Chat, report.TurnToReportUnitData())
            );
    }
}
