using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.UI;

/// <summary>More of one team while it fights: its hero, who is left, how much heart they have, and which skills act on them.</summary>
[Layout("FightTeamStatePanel")]
public sealed class FightTeamStatePanel() : IPanel("FightTeamStatePanel")
{
    const float LookSeconds = 0.25f, FullMorale = 1000;
    /// <summary>The effects of a skill are numbered after it.</summary>
    const int EffectsOfSkill = 10;

    [Child("Frame/Close")] CButton mCloseBtn = null!;
    [Child("Frame/PropItem/Icon")] CPhotoImage mPropItem = null!;
    [Child("Frame/HeroName/Value")] CText mHeroName = null!;
    [Child("Frame/Soldiers")] Slider mSoldiers = null!;
    [Child("Frame/SoldiersText")] CText mSoldiersText = null!;
    [Child("Frame/Morale")] Slider mMorale = null!;
    [Child("Frame/Skills")] CText mSkills = null!;

    Team? mteamData;
    TeamData? mteamData2;
    float next;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        API.UpdateFrame.Add(this, _ => Refresh());
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        (mteamData, mteamData2) = (varStore?.GetObject(0) as Team, varStore?.GetObject(1) as TeamData);
        if (mteamData2 is not null)
        {
            mPropItem.SetTexture(API.UITools.GetHeroPath(mteamData2.heroId));
            mHeroName.text = API.Text.GetNameString(mteamData2.heroId);
        }
        next = 0;
        Refresh();
    }

    void Refresh()
    {
        if (mteamData is null || mteamData2 is null || Time.Now < next) return;
        next = Time.Now + LookSeconds;
        var left = mteamData.TeamSoldierCount;
        mSoldiers.Value = mteamData2.soldierCount == 0 ? 0 : left / (float)mteamData2.soldierCount;
        mSoldiersText.text = API.Text.GetUIString("BattleReportHP", left, mteamData2.soldierCount);
        mMorale.Value = mteamData.Morale / FullMorale;
        var skills = API.Serial.GetSerializer<SkillInfoSerializer>();
        var names = mteamData.Buffs.Select(static buff => (buff / EffectsOfSkill).ToString(System.Globalization.CultureInfo.InvariantCulture)).Distinct()
            .Select(id => skills?.GetSkillInfoById(id)).OfType<SkillInfo>().Select(static skill => API.Text.GetUIString(skill.Name)).ToList();
        mSkills.text = names.Count > 0 ? string.Join(", ", names) : API.Text.GetUIString("FightTeamState_NoSkill");
    }

    public override void OnDestroy()
    {
        API.UpdateFrame.Remove(this);
        base.OnDestroy();
    }
}
