namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// An animation that moves an army from point to point at the given times. If the army is already under way, the point
/// at the start index must be its current position.
/// </summary>
public sealed class TweenMarchPaths : TweenBase
{
    Vector3[] paths = [];
    long[] times = [];
    Vector3 from;
    Vector3 to;

    /// <summary>The length of the whole route.</summary>
    float length;

    /// <summary>The length of the route after the current leg.</summary>
    float lengthAfterLeg;

    ArmyObject? armyObject;
    PathLine? pathLine;

    /// <summary>The index of the point where the current leg ends.</summary>
    public int Index { get; private set; }

    public Vector3 value
    {
        get => Transform.LocalPosition;
        set => Transform.LocalPosition = value;
    }

    /// <summary>Starts the animation.</summary>
    /// <param name="times">The server time at each point, in seconds.</param>
    /// <param name="index">The index of the point at which the army starts.</param>
    /// <param name="length">The length of the whole route, for the progress that the line shows.</param>
    public static TweenMarchPaths Begin(
        SceneObject go,
        Vector3[] paths,
        long[] times,
        int index,
        ArmyObject? army,
        PathLine? line,
        float length
    )
    {
        var tween = Begin<TweenMarchPaths>(go, 1);
        tween.paths = paths;
        tween.times = times;
        tween.Index = index;
        tween.armyObject = army;
        tween.pathLine = line;
        tween.length = length;
        tween.Finished.Add(tween.SetMovePath);
        tween.SetMovePath();
        return tween;
    }

    /// <summary>Starts the way to the next point of the route, or ends the animation after the last one.</summary>
    public void SetMovePath()
    {
        if (Index + 1 >= paths.Length)
        {
            Finished.Clear();
            Enabled = false;
            return;
        }
        from = paths[Index];
        to = paths[Index + 1];
        lengthAfterLeg = GetLength(paths.AsSpan(Index + 1));
        if (Index + 1 < times.Length)
            Duration = times[Index + 1] - times[Index];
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
        pathLine?.percent = 1 - (Vector3.Distance(value, to) + lengthAfterLeg) / length;
    }

    public static float GetLength(ReadOnlySpan<Vector3> paths)
    {
        var total = 0f;
        for (var i = 1; i < paths.Length; i++)
            total += Vector3.Distance(paths[i - 1], paths[i]);
        return total;
    }
}
