namespace Engine;

/// <summary>The methods of a component that the engine calls.</summary>
enum Hook
{
    Created,
    Enabled,

    /// <summary>Called once, right before the first update.</summary>
    Started,

    /// <summary>Called in steps of a fixed length.</summary>
    Fixed,

    /// <summary>Called in each frame.</summary>
    Frame,

    /// <summary>Called in each frame, after Frame was called for all components.</summary>
    Late,
    Disabled,
    Destroyed,

    /// <summary>Called when a renderer on or below the object becomes visible to a camera.</summary>
    Seen,

    /// <summary>Called when no camera sees such a renderer any more.</summary>
    Unseen,
    Paused,
    Resumed,

    /// <summary>Called before the program quits, and can keep it open.</summary>
    Quitting,

    /// <summary>Applies an effect to the picture of the camera on the same object.</summary>
    Image,
    ParentChanged,
    ChildrenChanged,

    /// <summary>Called when the rectangle of a canvas part has changed its size.</summary>
    Resized,
}
