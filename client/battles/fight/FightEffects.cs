using Ordovan.GameLogic.Scene.Fight;
using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The effects of skills over the teams that they act on. They also colour the soldiers of these teams. The table
/// BattleEffect has a row for each effect: "N_Add" for one that lasts, "N_Exe" for one that works immediately.
/// </summary>
public sealed class FightEffects(Transform parent)
{
    // Values of the column Cycle.
    const int PlaysOnce = 0;
    const int Loops = 1;

    /// <summary>The value of the column TurnDir for effects that turn with their team.</summary>
    const int TurnsWithTeam = 1;

    // Values of the columns ColorStyle and AlphaStyle.
    const int Repeats = 1;
    const int SwingsBack = 2;
    const float BurstSeconds = 2;

    /// <summary>An effect that is being shown.</summary>
    struct ActiveEffect
    {
        public Team? Team;
        public DBattleEffectInfo? Row;
        public SceneObject Object;

        /// <summary>The position in the battle's scene, for an effect that belongs to no team.</summary>
        public Vector3 Position;

        public float StartTime;
        public float EndTime;
    }

    readonly List<ActiveEffect> effects = [];

    public void Follow(Team team)
    {
        team.On<int>(Team.TEAM_EVENT_ADD_SKILL_EFFECT, buff => Show(team, GetEffectId(buff, "_Add")));
        team.On<int>(Team.TEAM_EVENT_EXECUTE_SKILL_EFFECT, buff => Show(team, GetEffectId(buff, "_Exe")));
        team.On<int>(Team.TEAM_EVENT_REMOVE_SKILL_EFFECT, buff => End(team, GetEffectId(buff, "_Add")));
    }

    static string GetEffectId(int buff, string kind) =>
        buff.ToString(System.Globalization.CultureInfo.InvariantCulture) + kind;

    void Show(Team team, string id)
    {
        if (Tables.Get<DBattleEffectSer>()?.GetEffect(id) is not { } row)
            return;
        if (row.Animation.Length > 0)
            team.Gesture(row.Animation, row.DestroyTime);
        if (API.Setting.BattleEffectSetting < row.Priority)
            return;
        if (row.Cycle is not (PlaysOnce or Loops))
        {
            LogHelper.LogWarning("Effect::Create effectInfo not found type Cycle = ", row.Cycle);
            return;
        }
        End(team, id);
        if (CreateEffect(row.Name) is not { } effectObject)
            return;
        var startTime = Time.Now + row.DelayTime;
        effectObject.SetActive(row.DelayTime <= 0);
        effects.Add(
            new()
            {
                Team = team,
                Row = row,
                Object = effectObject,
                StartTime = startTime,
                EndTime = row.Cycle == Loops ? float.MaxValue : startTime + row.DestroyTime,
            }
        );
        var sourceId = row.SourceID + "_Add";
        if (row.SourceID.Length > 0 && !effects.Exists(effect => effect.Team == team && effect.Row?.ID == sourceId))
            Show(team, sourceId);
    }

    /// <summary>Plays an effect at a place on the battlefield.</summary>
    public void Show(string name, Vector3 position)
    {
        if (CreateEffect(name) is { } effectObject)
            effects.Add(
                new()
                {
                    Object = effectObject,
                    Position = position,
                    EndTime = Time.Now + BurstSeconds,
                }
            );
    }

    SceneObject? CreateEffect(string name) =>
        Helper.Asset.LoadAsset<SceneObject>(ResourceDefine.EffectSkillPathNew + name) is { } asset
            ? EngineObject.Copy(asset, parent)
            : null;

    void End(Team team, string id)
    {
        for (var i = effects.Count - 1; i >= 0; i--)
            if (effects[i].Team == team && effects[i].Row?.ID == id)
                Remove(i);
    }

    public void Update(Camera camera, Canvas canvas)
    {
        // Remove old effects first, which resets the colour of their teams. The loop below colours the teams again for
        // the effects that go on.
        for (var i = effects.Count - 1; i >= 0; i--)
            if (Time.Now > effects[i].EndTime || effects[i].Team?.TeamSoldierCount == 0)
                Remove(i);
        foreach (var effect in effects)
        {
            if (Time.Now < effect.StartTime)
                continue;
            effect.Object.SetActive(API.Setting.ShowBattleEffect);
            if (FightMarks.ToCanvas(camera, canvas, effect.Team?.Middle ?? effect.Position) is { } canvasPosition)
                ((CanvasRect)effect.Object.Transform).AnchoredPosition = canvasPosition;
            if (effect is not { Team: { } team, Row: { } row })
                continue;
            if (row.TurnDir == TurnsWithTeam)
                effect.Object.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(
                    Vector3.UnitZ,
                    GetAngle(team.Facing) * MathF.PI / 180
                );
            if (row.Color || row.Alpha)
                team.Tint = GetColor(row, Time.Now - effect.StartTime);
        }
    }

    /// <summary>Returns the colour that an effect gives the soldiers, this many seconds after its start.</summary>
    static Color GetColor(DBattleEffectInfo row, float seconds)
    {
        var color = row.Color
            ? Colors.Blend(row.FromColor, row.ColorValue, GetProgress(row.ColorStyle, seconds, row.ColorDuration))
            : Colors.White;
        return color with
        {
            A = row.Alpha ? float.Lerp(1, row.AlphaValue, GetProgress(row.AlphaStyle, seconds, row.AlphaDuration)) : 1,
        };
    }

    static float GetProgress(int style, float seconds, float duration)
    {
        var progress = duration > 0 ? seconds / duration : 1;
        return style switch
        {
            Repeats => progress % 1,
            SwingsBack => 1 - MathF.Abs(1 - progress % 2),
            _ => Math.Min(1, progress),
        };
    }

    /// <summary>
    /// Returns the angle of an effect for a team's direction. The pictures are drawn for a team that faces down.
    /// </summary>
    static float GetAngle(Direction facing) =>
        facing switch
        {
            Direction.Up => 180,
            Direction.Left or Direction.Right => 90,
            Direction.Up_Left or Direction.Up_Right => 135,
            Direction.Down_Left or Direction.Down_Right => 45,
            _ => 0,
        };

    public void Clear()
    {
        while (effects.Count > 0)
            Remove(effects.Count - 1);
    }

    /// <summary>Removes an effect, and gives the soldiers their normal colour back.</summary>
    void Remove(int index)
    {
        if (effects[index] is { Team: { } team, Row: { } row } && (row.Color || row.Alpha))
            team.Tint = Colors.White;
        EngineObject.Destroy(effects[index].Object);
        effects.RemoveAt(index);
    }
}
