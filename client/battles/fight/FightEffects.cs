using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// Light, sparks and the like over the teams that a skill acts on. The table BattleEffect names a layout for each effect: "N_Add" for one
/// that lasts, "N_Exe" for one that works at once.
/// </summary>
public sealed class FightEffects(Transform below)
{
    const int Loops = 1;

    struct Shown
    {
        public Team Team;
        public DBattleEffectInfo Row;
        public SceneObject Object;
        public float Until;
    }

    readonly List<Shown> all = [];

    public void Follow(Team team)
    {
        team.AddEventListener(Team.TEAM_EVENT_ADD_SKILL_EFFECT, e => Show(team, NameOf(e, "_Add")));
        team.AddEventListener(Team.TEAM_EVENT_EXECUTE_SKILL_EFFECT, e => Show(team, NameOf(e, "_Exe")));
        team.AddEventListener(Team.TEAM_EVENT_REMOVE_SKILL_EFFECT, e => End(team, NameOf(e, "_Add")));
    }

    static string NameOf(BubbleEventBase e, string kind) => ((e as BubbleEvent)?.data?.GetInt(0) ?? 0).ToString(System.Globalization.CultureInfo.InvariantCulture) + kind;

    void Show(Team team, string id)
    {
        if (API.Serial.GetXmlSerializer<DBattleEffectSer>()?.GetEffect(id) is not { } row || API.Setting.BattleEffectSetting < row.Priority || !API.Setting.ShowBattleEffect) return;
        End(team, id);
        if (Helper.Asset.LoadAsset<SceneObject>(ResourceDefine.EffectSkillPathNew + row.Name) is not { } asset) return;
        all.Add(new() { Team = team, Row = row, Object = EngineObject.Copy(asset, below), Until = row.Cycle == Loops ? float.MaxValue : Time.Now + row.DestroyTime });
    }

    void End(Team team, string id)
    {
        for (var at = all.Count - 1; at >= 0; at--) if (all[at].Team == team && all[at].Row.ID == id) Remove(at);
    }

    public void Update(Camera camera, Canvas canvas)
    {
        for (var at = all.Count - 1; at >= 0; at--)
        {
            var shown = all[at];
            if (Time.Now > shown.Until || shown.Team.TeamSoldierCount == 0) Remove(at);
            else if (FightMarks.Place(camera, canvas, shown.Team.Middle) is { } place) ((CanvasRect)shown.Object.Transform).AnchoredPosition = place;
        }
    }

    public void Clear()
    {
        while (all.Count > 0) Remove(all.Count - 1);
    }

    void Remove(int at)
    {
        EngineObject.Destroy(all[at].Object);
        all.RemoveAt(at);
    }
}
