namespace Ordovan.GameLogic.Tools;

/// <summary>The kinds of pictures that a layer of the map can show.</summary>
public enum MapLevel
{
    /// <summary>The provinces of the whole world.</summary>
    WOLRD,

    /// <summary>The land, and on it the provinces that nations hold, in the nations' colours.</summary>
    PROVINCE,

    /// <summary>Not in use: the cities.</summary>
    CITY,

    /// <summary>All held areas, coloured by their holder, and the fog.</summary>
    COUNTY,
    FOG,

    /// <summary>Not in use: the fog over the whole world.</summary>
    WORLDFOG,

    /// <summary>Not in use: a pale tint over held areas that the player has explored.</summary>
    SIDE,

    /// <summary>The provinces from which a player chooses one for their city.</summary>
    CreateRole_ChooseProvince = 501,

    /// <summary>Not in use: pictures that are loaded in advance.</summary>
    PreLoadTexture,
}
