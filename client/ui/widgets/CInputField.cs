namespace VexaEngine.UI.Extends;

public sealed class CInputField : InputField;

/// <summary>A rectangle that cuts all below it.</summary>
public sealed class RectMaskCustome : ClipRect
{
    public void Recaculate() => Refresh();
}
