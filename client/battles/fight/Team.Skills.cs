namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>What the hero of a team does, and what acts on its men. Whoever shows it listens to the team.</summary>
public sealed partial class Team
{
    /// <summary>Each carries a number: the skill, a row of SkillInfo, or the effect, to which BattleEffect has the rows "N_Add" and "N_Exe".</summary>
    public const int TEAM_EVENT_USE_SKILL = 1001, TEAM_EVENT_ADD_SKILL_EFFECT = 1002, TEAM_EVENT_REMOVE_SKILL_EFFECT = 1003,
        TEAM_EVENT_EXECUTE_SKILL_EFFECT = 1004;
    public const int TEAM_EVENT_USE_FREETALENT = 1010;

    readonly List<int> buffs = [];

    /// <summary>The effects that last.</summary>
    public IReadOnlyList<int> Buffs => buffs;

    public void PlaySkill(int skillId)
    {
        BattleData.Ins.SetCastingSkillId(TeamId, skillId);
        if (API.Serial.GetSerializer<SkillInfoSerializer>()?.GetSkillInfoById(NumberOf(skillId)) is not { } skill)
            LogHelper.LogWarning("Team::PlaySkill not found skill id = ", skillId);
        else
        {
            if (skill.Sound.Length > 0) API.Sound.PlayUIAudio(skill.Sound);
            if (skill.CameraEffect.Length > 0 && API.Serial.GetSerializer<CameraEffectSerializer>()?.GetCameraEffectInfo(skill.CameraEffect) is { } shake)
                API.Camera.StartFightShakeCamera(shake.ShakeStrenth, shake.Rate, shake.ShakeTime);
        }
        Tell(TEAM_EVENT_USE_SKILL, skillId);
    }

    public void AddBuff(int buffId)
    {
        buffs.Add(buffId);
        foreach (var actor in actors) BattleData.Ins.SetActorAddBuff(actor, NumberOf(buffId));
        Tell(TEAM_EVENT_ADD_SKILL_EFFECT, buffId);
    }

    public void RemoveBuff(int buffId)
    {
        foreach (var actor in actors) BattleData.Ins.RemoveActorBuff(actor, NumberOf(buffId));
        if (buffs.Remove(buffId)) Tell(TEAM_EVENT_REMOVE_SKILL_EFFECT, buffId);
    }

    public void ExecuteBuff(int buffId)
    {
        foreach (var actor in actors) BattleData.Ins.SetActorExeBuff(actor, NumberOf(buffId));
        Tell(TEAM_EVENT_EXECUTE_SKILL_EFFECT, buffId);
    }

    static string NumberOf(int id) => id.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>With the talent, a row of TalentBookEffect.</summary>
    public void PlayFreeTalent(string freeTalentID) => DispatchEvent(new BubbleEvent(TEAM_EVENT_USE_FREETALENT, VarStores.Of(freeTalentID)));

    void Tell(int what, int id) => DispatchEvent(new BubbleEvent(what, VarStores.Of(id)));
}
