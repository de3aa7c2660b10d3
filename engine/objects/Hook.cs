using System.Reflection;

namespace Engine;

/// <summary>The methods of a component that the engine calls.</summary>
enum Hook
{
    Created,
    Enabled,
    Started,
    Fixed,
    Frame,
    Late,
    Disabled,
    Destroyed,
    Seen,
    Unseen,
    Paused,
    Resumed,
    Quitting,
    Image,
    ParentChanged,
    ChildrenChanged,
    Resized,
}
