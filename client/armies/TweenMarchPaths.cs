namespace Ordovan.GameLogic.Scene.World;

/// <summary>Leads an army along points, each leg in the time between its two. Who joins late gives the present place as the point to start from.</summary>
public sealed class TweenMarchPaths : TweenBase
{
    Vector3[] paths = [];
    long[] times = [];
    Vector3 from, to;
    ArmyObject? armyObject;
    PathLine? pathLine;

    /// <summary>The point where the leg ends that is walked now.</summary>
    public int Index { get; private set; }
    public Vector3 value { get => Transform.LocalPosition; set => Transform.LocalPosition = value; }

    /// <param name="times">Server seconds at each point.</param>
    public static TweenMarchPaths Begin(SceneObject go, Vector3[] paths, long[] times, int index, ArmyObject? army, PathLine? line)
    {
        var tween = Begin<TweenMarchPaths>(go, 1);
        tween.paths = paths;
        tween.times = times;
        tween.Index = index;
        tween.armyObject = army;
        tween.pathLine = line;
        tween.Finished.Add(tween.SetMovePath);
        tween.SetMovePath();
        return tween;
    }

    public void SetMovePath()
    {
        if (Index + 1 >= paths.Length)
        {
            Finished.Clear();
            Enabled = false;
            return;
        }
        (from, to) = (paths[Index], paths[Index + 1]);
        if (Index + 1 < times.Length) Duration = times[Index + 1] - times[Index];
        ToBeginning();
        Enabled = true;
        Index++;
        armyObject?.Play(from, to);
    }

    public override void SetStartToCurrentValue() => from = value;
    public override void SetEndToCurrentValue() => to = value;

    protected override void OnUpdate(float factor, bool isFinished)
    {
        value = Vector3.Lerp(from, to, factor);
        pathLine?.percent = factor;
    }
}
