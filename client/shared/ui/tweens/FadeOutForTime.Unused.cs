namespace VexaEngine.UI.Extends;

/// <summary>
/// Not in use. Fades out a value of its renderer's material after a delay, such as the strength of a blur. Activating
/// the object again restarts it.
/// </summary>
public sealed class FadeOutForTime : Component
{
    /// <summary>How much the value falls per second, for each unit of <see cref="m_Fadeout"/>.</summary>
    const float FadeSpeed = 150;

    /// <summary>The seconds before the fade begins.</summary>
    [Saved]
    public float m_DelayTime { get; set; } = 2;

    /// <summary>How fast the value falls. <see cref="FadeSpeed"/> gives the unit.</summary>
    [Saved]
    public float m_Fadeout { get; set; } = 0.5f;

    /// <summary>The name of the material's value that fades out.</summary>
    [Saved]
    public string m_PropertyName { get; set; } = "_BumpAmt";

    /// <summary>The value at which the fade ends.</summary>
    [Saved]
    public float m_EndTime { get; set; }

    int iPropertyID;
    Material? mat;
    float fDistortionOld;
    float fDistortion;
    float fStartTime;

    protected override void WhenStarted()
    {
        iPropertyID = Shader.IdOf(m_PropertyName);
        if (Owner.Get<Renderer>() is { SharedMaterial: { } shared } renderer && shared.Has(iPropertyID))
            mat = renderer.OwnMaterial;
        if (mat is not null)
            fDistortionOld = fDistortion = mat.GetFloat(iPropertyID);
    }

    protected override void WhenEnabled()
    {
        fStartTime = Time.Now;
        fDistortion = fDistortionOld;
        mat?.Set(iPropertyID, fDistortion);
    }

    protected override void WhenFrame()
    {
        if (mat is null || Time.Now - fStartTime <= m_DelayTime)
            return;
        fDistortion = Math.Max(m_EndTime, fDistortion - m_Fadeout * Time.Delta * FadeSpeed);
        mat.Set(iPropertyID, fDistortion);
    }
}
