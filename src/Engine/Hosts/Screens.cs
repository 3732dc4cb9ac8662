using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>Presents the stage's drawing in a window.</summary>
abstract unsafe class WindowScreen(SDL_Window* window) : IDisposable
{
    public SDL_Window* Window => window;

    /// <summary>Opens a window with OpenGL, or one that is drawn on the processor where OpenGL is missing or has no driver.</summary>
    /// <exception cref="PlatformNotSupportedException">No window can be opened.</exception>
    public static WindowScreen Open(string title, int width, int height, SDL_WindowFlags flags = 0)
    {
        using (X11Errors.Ignore())
        {
            var first = SDL_CreateWindow(title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            if (first != null && OpenGlScreen.TryOpen(first) is { } screen) return screen;
            if (first != null) SDL_DestroyWindow(first);
        }

        Log.Warning("OpenGL can't be used here; the game is drawn on the processor.");

        // Otherwise SDL tries OpenGL again to show the window's pixels.
        if (X11Errors.IsX11) SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        var window = SDL_CreateWindow(title, width, height, flags);
        if (window == null) throw new PlatformNotSupportedException($"No window can be opened here: {SDL_GetError()}");
        return new SoftwareScreen(window);
    }

    public abstract void Show(Action<SKCanvas> draw);

    /// <summary>Returns the last presented frame.</summary>
    public abstract SKImage? Capture();

    /// <summary>Frees the driver's shader compiler, if it has one.</summary>
    public virtual void ReleaseUnused() { }

    public abstract void Dispose();

    protected (int Width, int Height) Size()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        return (Math.Max(1, width), Math.Max(1, height));
    }
}

sealed unsafe class OpenGlScreen : WindowScreen
{
    /// <summary>The OpenGL constant GL_RGBA8.</summary>
    const uint Rgba8 = 0x8058;

    /// <summary>The limit of Skia's GPU resource cache. With software OpenGL it counts against the game's own memory.</summary>
    const long CacheBytes = 2 << 20;

    readonly SDL_GLContextState* context;
    readonly GRContext gpu;
    GRBackendRenderTarget? target;
    SKSurface? surface;

    OpenGlScreen(SDL_Window* window, SDL_GLContextState* context, GRContext gpu) : base(window)
    {
        this.context = context;
        this.gpu = gpu;
        gpu.SetResourceCacheLimit(CacheBytes);
    }

    public static OpenGlScreen? TryOpen(SDL_Window* window)
    {
        var context = SDL_GL_CreateContext(window);
        if (context == null) return null;
        SDL_GL_SetSwapInterval(1);

        // Under X11 the loader returns invalid pointers for EGL functions.
        using var functions = GRGlInterface.CreateOpenGl(static name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        if (functions is not null && GRContext.CreateGl(functions) is { } gpu) return new(window, context, gpu);
        SDL_GL_DestroyContext(context);
        return null;
    }

    public override void Show(Action<SKCanvas> draw)
    {
        var (width, height) = Size();
        if (target is null || target.Width != width || target.Height != height) Fit(width, height);
        draw(surface!.Canvas);
        gpu.Flush();
        SDL_GL_SwapWindow(Window);
    }

    public override SKImage? Capture()
    {
        using var image = surface?.Snapshot();
        return image?.ToRasterImage();
    }

    /// <summary>The shader compiler holds about 6 MB. Releasing it needs OpenGL 4.1 or the ES2 compatibility extension.</summary>
    public override void ReleaseUnused()
    {
        if (SDL_GL_ExtensionSupported("GL_ARB_ES2_compatibility")) ((delegate* unmanaged<void>)SDL_GL_GetProcAddress("glReleaseShaderCompiler"))();
    }

    public override void Dispose()
    {
        surface?.Dispose();
        target?.Dispose();
        gpu.Dispose();
        SDL_GL_DestroyContext(context);
    }

    void Fit(int width, int height)
    {
        surface?.Dispose();
        target?.Dispose();
        target = new(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        surface = SKSurface.Create(gpu, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new InvalidOperationException($"The graphics card can't draw {width} x {height} pixels.");
    }
}

sealed unsafe class SoftwareScreen(SDL_Window* window) : WindowScreen(window)
{
    SKSurface? surface;

    public override void Show(Action<SKCanvas> draw)
    {
        var pixels = SDL_GetWindowSurface(Window);
        if (pixels == null) throw new InvalidOperationException($"The window can't be drawn on: {SDL_GetError()}");
        surface?.Dispose();
        surface = SKSurface.Create(new SKImageInfo(pixels->w, pixels->h, SKColorType.Bgra8888, SKAlphaType.Opaque), pixels->pixels, pixels->pitch);
        draw(surface.Canvas);
        SDL_UpdateWindowSurface(Window);
    }

    public override SKImage? Capture() => surface?.Snapshot();

    public override void Dispose() => surface?.Dispose();
}
