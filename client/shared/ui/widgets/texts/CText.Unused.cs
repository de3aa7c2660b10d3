/*
 * Exposes settings of the text's Style as properties that keep no copy of their own. Each setter
 * stores the value first and then calls Restyle, even when the value is unchanged. Code that sets
 * several of them therefore restyles once per assignment.
 */
namespace VexaEngine.UI.Extends;

// Members that nothing calls yet.
public partial class CText
{
    public TextFace fontStyle
    {
        get => Style.Face;
        set
        {
            Style.Face = value;
            Restyle();
        }
    }

    public float lineSpacing
    {
        get => Style.LineSpacing;
        set
        {
            Style.LineSpacing = value;
            Restyle();
        }
    }

    public bool resizeTextForBestFit
    {
        get => Style.BestFit;
        set
        {
            Style.BestFit = value;
            Restyle();
        }
    }

    public int resizeTextMinSize
    {
        get => Style.MinSize;
        set
        {
            Style.MinSize = value;
            Restyle();
        }
    }

    public int resizeTextMaxSize
    {
        get => Style.MaxSize;
        set
        {
            Style.MaxSize = value;
            Restyle();
        }
    }

    public bool supportRichText
    {
        get => Style.Rich;
        set
        {
            Style.Rich = value;
            Restyle();
        }
    }

    /// <summary>Whether long lines extend beyond the rectangle's side instead of being wrapped.</summary>
    public bool horizontalOverflow
    {
        get => !Style.Wrap;
        // Style stores the opposite meaning, so both accessors must negate: setting true here
        // makes Wrap false.
        set
        {
            Style.Wrap = !value;
            Restyle();
        }
    }

    /// <summary>Whether lines below the rectangle remain visible.</summary>
    public bool verticalOverflow
    {
        get => !Style.Cut;
        // Negated like horizontalOverflow: setting true makes Cut false, and reading then gives
        // true again.
        set
        {
            Style.Cut = !value;
            Restyle();
        }
    }
}
