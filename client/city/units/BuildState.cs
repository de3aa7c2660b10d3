namespace Ordovan.Logic.InnerCity;

/// <summary>The current work at a building.</summary>
public enum BuildState
{
    None,

    /// <summary>The building is being built or upgraded.</summary>
    Upgrading,

    /// <summary>The building trains reserves.</summary>
    Recruiting,
}
