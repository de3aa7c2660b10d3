namespace Ordovan.GameLogic.Scene.Fight;

// The skills of a team's hero, and the buffs that skills give to the team. The panels over the battlefield listen to the
// events below.
public sealed partial class Team
{
    /// <summary>Raised when the hero uses a skill, with its id in the table SkillInfo.</summary>
    public const int TEAM_EVENT_USE_SKILL = 1001;

    // A "skill effect" is a buff. These events carry its id.
    public const int TEAM_EVENT_ADD_SKILL_EFFECT = 1002;
    public const int TEAM_EVENT_REMOVE_SKILL_EFFECT = 1003;
    public const int TEAM_EVENT_EXECUTE_SKILL_EFFECT = 1004;

    /// <summary>Raised when the hero uses a talent, with its id, a row of TalentBookEffect.</summary>
    public const int TEAM_EVENT_USE_FREETALENT = 1010;

    readonly List<int> buffs = [];

    /// <summary>The ids of the team's buffs. A buff that was given several times is listed as often.</summary>
    public IReadOnlyList<int> Buffs => buffs;

    /// <summary>Plays the sound and the camera shake of a skill, and raises TEAM_EVENT_USE_SKILL.</summary>
    public void PlaySkill(int skillId)
    {
        BattleData.Ins.SetCastingSkillId(TeamId, skillId);
        if (Tables.Get<SkillInfoSerializer>()?.GetSkillInfoById(FormatId(skillId)) is not { } skill)
            LogHelper.LogWarning("Team::PlaySkill not found skill id = ", skillId);
        else
        {
            if (skill.Sound.Length > 0)
                API.Sound.PlayUIAudio(skill.Sound);
            if (
                skill.CameraEffect.Length > 0
                && Tables.Get<CameraEffectSerializer>()?.GetCameraEffectInfo(skill.CameraEffect) is { } shake
            )
                API.Camera.StartFightShakeCamera(shake.ShakeStrenth, shake.Rate, shake.ShakeTime);
        }
        Raise(TEAM_EVENT_USE_SKILL, skillId);
    }

    public void AddBuff(int buffId)
    {
        buffs.Add(buffId);
        foreach (var actor in actors)
            BattleData.Ins.SetActorAddBuff(actor, FormatId(buffId));
        Raise(TEAM_EVENT_ADD_SKILL_EFFECT, buffId);
    }

    public void RemoveBuff(int buffId)
    {
        foreach (var actor in actors)
            BattleData.Ins.RemoveActorBuff(actor, FormatId(buffId));
        if (buffs.Remove(buffId))
            Raise(TEAM_EVENT_REMOVE_SKILL_EFFECT, buffId);
    }

    /// <summary>Shows a buff that works once and immediately, such as damage.</summary>
    public void ExecuteBuff(int buffId)
    {
        foreach (var actor in actors)
            BattleData.Ins.SetActorExeBuff(actor, FormatId(buffId));
        Raise(TEAM_EVENT_EXECUTE_SKILL_EFFECT, buffId);
    }

    static string FormatId(int id) => id.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>Raises the event for a used talent.</summary>
    /// <param name="freeTalentID">The id of the talent's row in the table TalentBookEffect.</param>
    public void PlayFreeTalent(string freeTalentID) => Raise(TEAM_EVENT_USE_FREETALENT, freeTalentID);
}
