namespace VexaEngine.UI.Extends;

/// <summary>
/// Not in use. Moves its object from a start to an end position, with a pause at both, either once or again and again.
/// </summary>
public sealed class AutoMoveMono : Component
{
    /// <summary>Whether the movement runs once or again and again.</summary>
    public enum ContinueTime
    {
        LOOP,
        ONCE,
    }

    /// <summary>The pause at the start position, in seconds.</summary>
    [Saved]
    public float startWait { get; set; }

    /// <summary>The pause at the end position, in seconds.</summary>
    [Saved]
    public float endWait { get; set; }

    /// <summary>How many seconds the movement takes, without the pauses.</summary>
    [Saved]
    public float moveTime { get; set; } = 0.6f;

    [Saved]
    public Vector3 startPos { get; set; }

    [Saved]
    public Vector3 endPos { get; set; }

    [Saved]
    ContinueTime mContinue;

    /// <summary>The seconds since the animation began.</summary>
    float count;

    /// <summary>Whether the animation is running.</summary>
    bool bUpdate = true;

    /// <summary>The seconds from one start to the next, including the pauses.</summary>
    float roundT => startWait + moveTime + endWait;

    public static void StartMoveAnimation(
        SceneObject? obj,
        Vector3 _start,
        Vector3 _end,
        float _moveT,
        ContinueTime _continue = ContinueTime.LOOP,
        float _startWT = 0,
        float _endWT = 0
    )
    {
        const float minMoveTime = 0.001f;
        const float minWait = -0.0001f;
        if (obj is null || _start == _end || Math.Abs(_moveT) < minMoveTime || _startWT < minWait || _endWT < minWait)
            return;
        (obj.Get<AutoMoveMono>() ?? obj.Add<AutoMoveMono>()).StartAni(
            _start,
            _end,
            _moveT,
            _continue,
            _startWT,
            _endWT
        );
    }

    public void StartAni(
        Vector3 _start,
        Vector3 _end,
        float _moveT,
        ContinueTime _continue,
        float _startWT,
        float _endWT
    )
    {
        startPos = _start;
        endPos = _end;
        moveTime = _moveT;
        mContinue = _continue;
        startWait = _startWT;
        endWait = _endWT;
        FreshValue();
    }

    /// <summary>Restarts the animation.</summary>
    public void FreshValue()
    {
        count = 0;
        bUpdate = true;
    }

    protected override void WhenFrame()
    {
        // An object without a path stays where the layout put it.
        if (!bUpdate || roundT <= 0 || startPos == endPos)
            return;
        var phase = count % roundT;
        Transform.LocalPosition = Vector3.Lerp(
            startPos,
            endPos,
            moveTime <= 0 ? 1 : Math.Clamp((phase - startWait) / moveTime, 0, 1)
        );
        count += Time.Delta;
        if (mContinue == ContinueTime.ONCE && count >= roundT)
            bUpdate = false;
    }

    // ---------- not in use

    public static void StopMoveAnimation(SceneObject? obj) => obj?.Get<AutoMoveMono>()?.StopAni();

    public void StopAni() => bUpdate = false;
}
