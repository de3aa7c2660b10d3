namespace VexaEngine.UI.Extends;

/// <summary>Set in a layout on a sign without words: names it while the mouse rests there. <see cref="HintPlate"/> shows it.</summary>
public sealed class Hint : CanvasPart, IEnter, IExit
{
    /// <summary>The key of its text.</summary>
    [Saved] public string key { get; set; } = "";
    /// <summary>What it says where no key can tell, such as somebody's name.</summary>
    public string? text { get; set; }

    /// <summary>The one below the mouse.</summary>
    public static Hint? Under { get; private set; }

    static Hint() => StaticState.OnReset(static () => Under = null);

    public void OnPointerEnter(PointerData e) => Under = this;
    public void OnPointerExit(PointerData e) => Leave();
    protected override void WhenDisabled() => Leave();

    void Leave() { if (Under == this) Under = null; }
}
