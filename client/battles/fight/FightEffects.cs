using Ordovan.GameLogic.Scene.Fight;
using Direction = Ordovan.Launch.Define.GameDefine.Direction;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The effects of skills over the teams that they act on. They also colour the soldiers of these teams. The table
/// BattleEffect has a row for each effect: "N_Add" for one that lasts, "N_Exe" for one that works immediately.
/// </summary>
public sealed class FightEffects(Transform below)
{
    const int Once = 0;
    const int Loops = 1;
    const int Turns = 1;
    const int AgainAndAgain = 1;
    const int ToAndFro = 2;
    const float BurstSeconds = 2;

    static readonly Color white = new(1, 1, 1);

    struct Shown
    {
        public Team? Team;
        public DBattleEffectInfo? Row;
        public SceneObject Object;

        /// <summary>The position in the battle's scene, for an effect that belongs to no team.</summary>
        public Vector3 At;

        public float From;
        public float Until;
    }

    readonly List<Shown> all = [];

    public void Follow(Team team)
    {
        team.On<int>(Team.TEAM_EVENT_ADD_SKILL_EFFECT, skill => Show(team, NameOf(skill, "_Add")));
        team.On<int>(Team.TEAM_EVENT_EXECUTE_SKILL_EFFECT, skill => Show(team, NameOf(skill, "_Exe")));
        team.On<int>(Team.TEAM_EVENT_REMOVE_SKILL_EFFECT, skill => End(team, NameOf(skill, "_Add")));
    }

    static string NameOf(int skill, string kind) =>
        skill.ToString(System.Globalization.CultureInfo.InvariantCulture) + kind;

    void Show(Team team, string id)
    {
        if (Tables.Get<DBattleEffectSer>()?.GetEffect(id) is not { } row)
            return;
        if (row.Animation.Length > 0)
            team.Gesture(row.Animation, row.DestroyTime);
        if (API.Setting.BattleEffectSetting < row.Priority)
            return;
        if (row.Cycle is not (Once or Loops))
        {
            LogHelper.LogWarning("Effect::Create effectInfo not found type Cycle = ", row.Cycle);
            return;
        }
        End(team, id);
        if (CreateEffect(row.Name) is not { } made)
            return;
        var from = Time.Now + row.DelayTime;
        made.SetActive(row.DelayTime <= 0);
        all.Add(
            new()
            {
                Team = team,
                Row = row,
                Object = made,
                From = from,
                Until = row.Cycle == Loops ? float.MaxValue : from + row.DestroyTime,
            }
        );
        var another = row.SourceID + "_Add";
        if (row.SourceID.Length > 0 && !all.Exists(shown => shown.Team == team && shown.Row?.ID == another))
            Show(team, another);
    }

    /// <summary>Plays an effect at a place on the battlefield.</summary>
    public void Show(string name, Vector3 at)
    {
        if (CreateEffect(name) is { } made)
            all.Add(
                new()
                {
                    Object = made,
                    At = at,
                    Until = Time.Now + BurstSeconds,
                }
            );
    }

    SceneObject? CreateEffect(string name) =>
        Helper.Asset.LoadAsset<SceneObject>(ResourceDefine.EffectSkillPathNew + name) is { } asset
            ? EngineObject.Copy(asset, below)
            : null;

    void End(Team team, string id)
    {
        for (var at = all.Count - 1; at >= 0; at--)
            if (all[at].Team == team && all[at].Row?.ID == id)
                Remove(at);
    }

    public void Update(Camera camera, Canvas canvas)
    {
        // Remove old effects first, which resets the colour of their teams. The loop below colours the teams again for
        // the effects that go on.
        for (var at = all.Count - 1; at >= 0; at--)
            if (Time.Now > all[at].Until || all[at].Team?.TeamSoldierCount == 0)
                Remove(at);
        foreach (var shown in all)
        {
            if (Time.Now < shown.From)
                continue;
            shown.Object.SetActive(API.Setting.ShowBattleEffect);
            if (FightMarks.ToCanvas(camera, canvas, shown.Team?.Middle ?? shown.At) is { } place)
                ((CanvasRect)shown.Object.Transform).AnchoredPosition = place;
            if (shown is not { Team: { } team, Row: { } row })
                continue;
            if (row.TurnDir == Turns)
                shown.Object.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(
                    Vector3.UnitZ,
                    AngleOf(team.Facing) * MathF.PI / 180
                );
            if (row.Color || row.Alpha)
                team.Tint = LookAt(row, Time.Now - shown.From);
        }
    }

    /// <summary>Returns the colour that an effect gives the soldiers, this many seconds after its start.</summary>
    static Color LookAt(DBattleEffectInfo row, float seconds)
    {
        var color = row.Color
            ? Colors.Blend(row.FromColor, row.ColorValue, Part(row.ColorStyle, seconds, row.ColorDuration))
            : white;
        return color with
        {
            A = row.Alpha ? float.Lerp(1, row.AlphaValue, Part(row.AlphaStyle, seconds, row.AlphaDuration)) : 1,
        };
    }

    static float Part(int style, float seconds, float duration)
    {
        var part = duration > 0 ? seconds / duration : 1;
        return style switch
        {
            AgainAndAgain => part % 1,
            ToAndFro => 1 - MathF.Abs(1 - part % 2),
            _ => Math.Min(1, part),
        };
    }

    /// <summary>
    /// Returns the angle of an effect for a team's direction. The pictures are drawn for a team that faces down.
    /// </summary>
    static float AngleOf(Direction facing) =>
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
        while (all.Count > 0)
            Remove(all.Count - 1);
    }

    /// <summary>Removes an effect, and gives the soldiers their normal colour back.</summary>
    void Remove(int at)
    {
        if (all[at] is { Team: { } team, Row: { } row } && (row.Color || row.Alpha))
            team.Tint = white;
        EngineObject.Destroy(all[at].Object);
        all.RemoveAt(at);
    }
}
