using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.UI;

/// <summary>One army of a battle, with its heroes.</summary>
[Layout("BattleReportOverView", "ScrollRect/Content/LeftArmy")]
public sealed class ArmyFrameUI(SceneObject go) : ISubUI(go)
{
    static readonly Color standing = new(1, 1, 1), beaten = new(0.4f, 0.4f, 0.42f);

    [Child("Name/PlayerName/PowerText")] CText mName = null!;
    [Child("Power/PowerText")] CText mPowerText = null!;
    [Child("Power/PowerSlider")] Slider mPower = null!;
    [Child("Formation/Grid")] Transform mGrid = null!;

    public void Show(string name, int left, int came)
    {
        mName.text = name;
        mPowerText.text = API.Text.GetUIString("BattleReportHP", left, came);
        mPower.Value = came > 0 ? (float)left / came : 0;
        ShowTeams("", []);
    }

    /// <param name="left">Soldiers of each team, in the order of the teams.</param>
    public void ShowTeams(string army, int[] left)
    {
        var teams = army.Length > 0 ? new ArmyData(army).teams : [];
        for (var i = 0; i < mGrid.Count; i++)
        {
            mGrid[i].Owner.SetActive(i < teams.Count);
            if (i < teams.Count) Show(mGrid[i], teams[i], i < left.Length ? left[i] : 0);
        }
    }

    static void Show(Transform place, TeamData team, int left)
    {
        T At<T>(string part) where T : class => place.Find(part)!.Owner.Get<T>()!;
        var portrait = At<CPhotoImage>("Mask/portrait");
        portrait.SetTexture(API.UITools.GetHeroPath(team.heroId));
        portrait.Color = left > 0 ? standing : beaten;
        At<CText>("name").text = API.Text.GetNameString(team.heroId);
        At<CText>("teamNum").text = API.Text.GetUIString("BattleReportHP", left, team.soldierCount);
        At<Slider>("PowerSlider").Value = team.soldierCount > 0 ? (float)left / team.soldierCount : 0;
    }
}
