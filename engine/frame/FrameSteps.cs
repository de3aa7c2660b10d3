namespace Engine;

/// <summary>The calls of the components that take part in each frame.</summary>
static class FrameSteps
{
    const int MaxFixedSteps = 5;

    static readonly StepList fixedStep = new(Hook.Fixed, listBit: 1);
    static readonly StepList frame = new(Hook.Frame, listBit: 2);
    static readonly StepList late = new(Hook.Late, listBit: 4);
    static double unspentSeconds; // the game time that no fixed step has covered yet

    public static void Add(Component part)
    {
        // A component without a start method counts as started, so that StepList needn't call it just for its start.
        if (!part.Has(Hook.Started))
            part.Started = true;
        fixedStep.Add(part);
        frame.Add(part);
        late.Add(part);
    }

    public static void RunFixed()
    {
        unspentSeconds = Math.Min(unspentSeconds + Time.Delta, MaxFixedSteps * Time.FixedDelta);
        Time.IsInFixedStep = true;
        while (Time.FixedDelta > 0 && unspentSeconds >= Time.FixedDelta)
        {
            unspentSeconds -= Time.FixedDelta;
            fixedStep.Run();
        }
        Time.IsInFixedStep = false;
    }

    public static void RunFrame() => frame.Run();

    public static void RunLate() => late.Run();

    public static void Clear()
    {
        fixedStep.Clear();
        frame.Clear();
        late.Clear();
        unspentSeconds = 0;
    }
}
