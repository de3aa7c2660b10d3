/*
 * Loads the game's own texts in three languages and looks up a known key and an unknown one, which
 * must come back as itself.
 */
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.Launch;
using TestKit;
using Xunit;

namespace ClientTests.Tools;

public sealed class TextManagerTests : GameTest
{
    public TextManagerTests()
    {
        Assets.AddSource(new FolderSource(GameData.Folder));
        Helper.Create();
        API.Create();
    }

    [Theory]
    [InlineData(Language.LanguageType.Germany, "Abbrechen")]
    [InlineData(Language.LanguageType.Portugal, "Cancelar")]
    [InlineData(Language.LanguageType.Korea, "Cancel")]
    public void Texts_come_in_the_language_of_the_client_or_in_English(Language.LanguageType language, string cancel)
    {
        // The language must be set before the texts are loaded. Korea gets the English "Cancel"
        // here.
        Language.LanguageVersion = language;
        LoadTexts();
        Assert.Equal(cancel, API.Text.GetUIString("UICancel"));
        Assert.Equal("NoSuchKey", API.Text.GetUIString("NoSuchKey"));
    }
}
