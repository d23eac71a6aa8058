using SkiaSharp;

namespace LavaQuest;

/// <summary>The colours of the quest's three lands.</summary>
static class QuestLook
{
    public static readonly SKColor Ink = SKColor.Parse("#3A1440");

    extension(LavaQuestThemeTypes theme)
    {
        /// <summary>Dark ground for boards, chips and the outline of titles.</summary>
        public SKColor Night => theme.Pick("#4A1238", "#1E3A8C", "#134A3C");

        public SKColor Stone => theme.Pick("#A06A9C", "#B49AF0", "#B07A48");

        /// <summary>The face of the home button.</summary>
        public SKColor ButtonColor => theme.Pick("#F2611E", "#3E8FE8", "#2E9E4E");

        public SKColor Pick(string lava, string sky, string forest) =>
            SKColor.Parse(theme switch { LavaQuestThemeTypes.LAVA => lava, LavaQuestThemeTypes.SKY => sky, _ => forest });
    }
}
