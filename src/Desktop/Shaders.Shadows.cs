using System.Collections.Generic;

namespace Desktop;

// The shadows of moving objects in the sun. Those of a map's still parts are painted on its ground.
static partial class Shaders
{
    /// <summary>
    /// Vertex shader of ground with shadows. It also finds where each point lies in the shadow map, which is a picture from the sun's side: black where
    /// something throws a shadow, white elsewhere.
    /// </summary>
    const string ShadedCorners = LitCorners + """
        uniform mat4 _ShadowProjMatrix;
        out vec2 shadeAt;
        void main() {
            show();
            int first = gl_InstanceID * 4;
            vec4 p = vec4(point, 1.0);
            vec4 world = vec4(dot(things[first], p), dot(things[first + 1], p), dot(things[first + 2], p), 1.0);
            shadeAt = (_ShadowProjMatrix * world).xy * 0.5 + 0.5;
        }
        """;

    /// <summary>Pixel shader of ground with shadows, which fade out at the edge of the shadow map.</summary>
    const string ShadedGround = """
        #version 330
        in vec4 colour;
        in vec2 at;
        in vec2 fogAt;
        in vec2 shadeAt;
        uniform sampler2D image;
        uniform sampler2D _ShadowProjTex;
        uniform sampler2D _ShadowFallOff;
        uniform vec4 _Shadow_Color;
        uniform float _ShadowOffset;
        out vec4 result;

        """ + Fog + """
        float shade(float x, float y) { return 1.0 - texture(_ShadowProjTex, shadeAt + vec2(x, y) * _ShadowOffset).r; }
        void main() {
            vec3 lit = texture(image, at).rgb * colour.rgb * (1.0 - _Shadow_Color.rgb * (SHADE) * texture(_ShadowFallOff, shadeAt).a);
            result = vec4(veiled(lit, texture(_FogTex, fogAt)), colour.a);
        }
        """;

    const string OneLook = "shade(0.0, 0.0)",
        FiveLooks = "(shade(0.0, 0.0) + shade(1.0, 1.0) + shade(-1.0, 1.0) + shade(1.0, -1.0) + shade(-1.0, -1.0)) * 0.2";

    /// <summary>Pixel shader for the view from the sun: only depth counts, so everything is black.</summary>
    const string Black = "#version 330\nout vec4 result;\nvoid main() { result = vec4(0.0, 0.0, 0.0, 1.0); }";

    public const string OfFigures = " of figures";

    const string VertexDepth = "Hidden/Zolv/VertexDepth", Simple = " with shadows", Soft = " with soft shadows";

    /// <summary>
    /// Shaders for the shadows of moving objects. Left out without a graphics processor: such shadows would then take a fifth of each frame's time.
    /// </summary>
    public static readonly string[] ForShadows = [VertexDepth, "Hidden/Zolv/MaskMultiply"];

    /// <summary>Returns the suffix of the ground's shader for the kind of shadows in use; empty for none.</summary>
    public static string Shadows(HashSet<string> keywords) =>
        keywords.Contains("_mSoftShadow") || keywords.Contains("_mHQShadow") ? Soft : keywords.Contains("_mSimpleShadow") ? Simple : "";
}
